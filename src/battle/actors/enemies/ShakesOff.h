#pragma once

#include "engine/flow/Tween.h"
#include "engine/sound/SoundEvent.h"
#include "engine/world/Component.h"
#include "engine/world/Template.h"

class Ability;
class Enemy;
class IAbilityEnemy;

/// Lets a large enemy drive away an opponent who stands at his body, or behind him, where his body hides the floor on
/// the screen and most of his attacks can't reach. The enemy swells and a mark appears there; after `warning` seconds
/// he strikes with `ability`. If the opponent stands still for too long anywhere else, the ground bursts there in the
/// same way. So no place of the fight is safe, except while he is stunned or in the air, or while the only safe ground
/// is at his feet. He begins it only between his other attacks: never after he has announced one that hasn't struck
/// yet. Nobody can stay inside his body: it always pushes the opponent out.
class ShakesOff : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override { EndWarning(); }
    bool IsWarning() const { return isWarning; }

private:
    glm::vec3 NearestOfBody(glm::vec3 place) const;
    glm::vec3 WayOut(glm::vec3 place) const;
    void PushOut(float passed) const;
    bool AttacksOtherwise(glm::vec3 opponent) const;
    void Watch(glm::vec3 opponent, float passed);
    void Warn(glm::vec3 place);
    void Strike(IAbilityEnemy&);
    void EndWarning();

    float distance = 1.9f;  // who is nearer to his body than this stands on him
    float patience = 0.4f;  // how long he bears it, in seconds
    float body = 1.3f;      // radius of his body
    float covers = 2.2f;    // how far it hides the floor behind his feet
    float stillFor = 2.3f;  // how long the opponent may stand still elsewhere, in seconds
    float warning = 0.7f, pause = 0.6f;
    std::shared_ptr<Ability> ability;
    std::shared_ptr<Template> mark;
    SoundEvent sound;

    Ref<Enemy> self;
    Ref<Object> shown;                      // the mark
    Tween swelling;                         // of his body, while he warns
    glm::vec3 struck{};                     // where he will strike
    float stoodOnFor = 0, untilStrike = 0;  // stoodOnFor: below 0 during the pause after a strike
    glm::vec3 stoodAt{};                    // where the opponent has stood still
    float stoodStillFor = 0;
    float calmFor = 0;  // since his last other attack
    bool isWarning = false;

public:
    FIELDS(ShakesOff, distance, patience, body, covers, stillFor, warning, pause, ability, mark, sound)
};
