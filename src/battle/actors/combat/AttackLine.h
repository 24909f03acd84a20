#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/draw/Colour.h"
#include "engine/world/Component.h"

/// The warning on the ground where an attack will go: a band of light, and arrows that run along it, faster and faster.
class AttackLine : public Component {
public:
    /// Makes a line as a child of the object that aims. `width` is that of its middle layer, in units.
    static AttackLine& Create(Object& owner, Colour, float width);
    void Show(const std::vector<glm::vec3>& points);

    void OnFrame() override;

private:
    float age = 0;

public:
    FIELDS(AttackLine)
};
