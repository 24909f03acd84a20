#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

/// Lets a finger meet a thing of the arena, where no part of the interface lies over it. The components beside it and
/// above it hear the press as they would on a canvas.
class TouchArea : public Component {
public:
    float radius = 0.5f;  ///< in units, of a circle on the screen
    glm::vec3 centre{0};  ///< from its object

    /// The one whose middle is nearest; nullptr when none is there. In pixels of the screen, from its lower left.
    static Object* At(glm::vec2 pixels);

    void OnEnable() override { all.push_back(this); }
    void OnDisable() override { std::erase(all, this); }

    FIELDS(TouchArea, radius, centre)

private:
    static inline std::vector<TouchArea*> all;
};
