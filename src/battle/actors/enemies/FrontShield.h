#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Component.h"
#include "engine/world/Object.h"
#include "engine/world/Template.h"

class ModelView;

/// A shield that an enemy holds before him: the hero's shots bounce off it when they come from the front. Blasts,
/// blades, helpers and whatever else isn't his own shot get past it. While the enemy's body is bare, the shield is
/// down.
class FrontShield : public Component {
public:
    /// Whether a shot from this place would meet the shield.
    bool Covers(glm::vec3 from) const;
    /// Shows, and lets the player hear, how a shot bounces off that flew in the direction `way`.
    void Ring(glm::vec3 place, glm::vec3 way);

    void OnCreate() override;
    void OnFrame() override;

private:
    bool IsDown() const;

    float angle = 55;                  // degrees to either side of where he looks
    std::shared_ptr<Template> sparks;  // fly back along z
    SoundEvent sound;
    Ref<Object> wayRound;  // lies behind him, and shows the hero where to hit him; hidden while the shield is down
    Ref<ModelView> body;
    double rangAt = -1;

public:
    FIELDS(FrontShield, angle, sparks, sound, wayRound)
};
