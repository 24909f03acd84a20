#pragma once

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Object.h"

/// What hangs below it stays side by side on the screen, however its parent turns.
class LookAtCamera : public Component {
public:
    void OnLateFrame() override {
        if (ArenaView::Current()) Owner().SetRotation({1, 0, 0, 0});
    }

    FIELDS(LookAtCamera)
};
