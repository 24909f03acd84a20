#pragma once

#include <algorithm>

#include "engine/ui/Rectangle.h"

/// Makes a picture of many pieces smaller as a whole, where the screen leaves it less room than it was drawn for.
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
