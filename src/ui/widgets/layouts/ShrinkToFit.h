#pragma once

#include <algorithm>

#include "engine/ui/Rectangle.h"

/// Scales `content` down as a whole where the screen leaves it less space than it was designed for.
class ShrinkToFit : public Component {
public:
    void OnStart() override { OnResize(); }
    void OnResize() override {
        glm::vec2 room = Rectangle::On(Owner()).Size() / content->Size();
        content->Owner().SetLocalScale(glm::vec3(std::clamp(std::min(room.x, room.y), 0.1f, 1.f)));
    }

private:
    Ref<Rectangle> content;

public:
    FIELDS(ShrinkToFit, content)
};
