#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

/// Makes an object of the arena touchable, where no part of the interface lies over it. Components on the object and
/// above it get the same calls as on a canvas.
class TouchArea : public Component {
public:
    float radius = 0.5f;  ///< in units, of a circle on the screen
    glm::vec3 centre{0};  ///< from its object

    /// The object of the area whose middle is nearest; nullptr when none is there. `pixels` count from the lower left
    /// of the screen.
    static Object* At(glm::vec2 pixels);

    void OnEnable() override { all.push_back(this); }
    void OnDisable() override { std::erase(all, this); }

    FIELDS(TouchArea, radius, centre)

private:
    static inline std::vector<TouchArea*> all;
};
