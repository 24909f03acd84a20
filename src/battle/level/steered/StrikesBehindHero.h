#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Something under the floor that hears the hero's steps, but is too slow for him: it strikes where he has just been,
/// and so hits whoever runs after him. It does nothing while he stands still.
class StrikesBehindHero : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;
    std::vector<Object*> Signs() const override { return {invitation.Get()}; }

private:
    float step = 1.3f;     // how far the hero runs from one strike to the next
    glm::vec2 room{5, 5};  // half the width and half the length of the oval in which it hears him

    Ref<Object> invitation;  // shows what his steps do, until he has done it

    std::optional<glm::vec3> last;  // where it has heard him

public:
    FIELDS_WITH_BASE(StrikesBehindHero, SteeredByHero, step, room, invitation)
};
