#pragma once

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

/// Cancels the rotation of its parent, so that its children keep their places on the screen.
class LookAtCamera : public Component {
public:
    void OnLateFrame() override {
        if (ArenaView::Current()) Owner().SetRotation({1, 0, 0, 0});
    }

    FIELDS(LookAtCamera)
};
