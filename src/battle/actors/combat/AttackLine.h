#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/draw/Colour.h"
#include "engine/world/Component.h"

/// A warning on the ground that shows where an attack will go: a band of light with arrows
/// that run ever faster along it. A wide band also has edges, which are drawn over the fighters.
class AttackLine : public Component {
public:
    /// Makes a line as a child of `owner`, the object that aims. `width` is the width of the line's middle layer, in
    /// units. If the owner fights for the hero, the line is blue, as his bar is.
    static AttackLine& Create(Object& owner, Colour, float width);
    void Show(const std::vector<glm::vec3>& points);

    void OnFrame() override;

private:
    float age = 0;

public:
    FIELDS(AttackLine)
};
