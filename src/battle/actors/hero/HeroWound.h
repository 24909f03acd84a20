#pragma once

#include <glm/glm.hpp>

#include "engine/world/Component.h"

class Animator;
class FighterAbilityEnemy;
class ModelView;
struct HitEventData;

/// Shows each hit on the hero so that no player misses it: his body turns white, then pink, stands still for a
/// moment, and is thrown back from the attacker, with a face of pain. Only the picture moves, not the hero. While
/// nothing can hurt him, he blinks.
class HeroWound : public Component {
public:
    void OnStart() override;
    void OnLateFrame() override;

private:
    void Begin(const HitEventData&);
    float Flash() const;

    Ref<Animator> animator;
    Ref<ModelView> body;
    Ref<FighterAbilityEnemy> states;
    glm::vec3 rest{0}, away{0};  // where the body stands in its object, and by how much the hit throws it back
    float age = 100;             // seconds since the last hit
    bool isStruck = false;       // by a blow or a shot, not by poison or fire, which go on hurting

public:
    FIELDS(HeroWound)
};
