#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Component.h"
#include "engine/world/Template.h"

class Ability;
class Enemy;
class IAbilityEnemy;

/// Lets a large enemy drive away an opponent who stands on him, where most of his attacks can't reach. The enemy swells
/// and a mark appears around him; after `warning` seconds he strikes with `ability`. This goes on beside his other
/// attacks, so that no moment of the fight is safe there, except while he is stunned or in the air, or while the only
/// safe ground is at his feet. Nobody can stay inside his body: it pushes the opponent out.
class ShakesOff : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override { EndWarning(); }

private:
    bool IsStoodOn() const;
    void PushOut(float passed) const;
    void Warn();
    void Strike(IAbilityEnemy&);
    void EndWarning();

    float distance = 1.9f;  // who is nearer than this stands on him
    float patience = 0.5f;  // how long he bears it, in seconds
    float body = 1.3f;      // radius of his body
    float warning = 0.7f, pause = 0.8f;
    std::shared_ptr<Ability> ability;
    std::shared_ptr<Template> mark;
    SoundEvent sound;

    Ref<Enemy> self;
    Ref<Object> shown;                      // the mark
    float stoodOnFor = 0, untilStrike = 0;  // stoodOnFor: below 0 during the pause after a strike
    bool isWarning = false;

public:
    FIELDS(ShakesOff, distance, patience, body, warning, pause, ability, mark, sound)
};
