#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/world/Component.h"

/// Makes an object of the arena touchable, except where a widget covers it. Its components and those of its parents get
/// the same events as widgets on a canvas.
class TouchArea : public Component {
public:
    float radius = 0.5f;  ///< radius of a circle on the screen, in units
    glm::vec3 centre{0};  ///< middle of the circle, relative to the object

    /// Returns the object with the nearest TouchArea at this point, or nullptr. `pixels` are measured from the lower
    /// left corner of the screen.
    static Object* At(glm::vec2 pixels);

    void OnEnable() override { all.push_back(this); }
    void OnDisable() override { std::erase(all, this); }

    FIELDS(TouchArea, radius, centre)

private:
    static inline std::vector<TouchArea*> all;
};
