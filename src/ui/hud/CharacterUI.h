#pragma once

#include "engine/physics/Collider.h"

/// The place over a fighter's head where his bar and the numbers of the fight are seen.
class CharacterUI : public Component {
public:
    void OnLateFrame() override {
        auto* body = Owner().Parent()->Find<Collider>();
        float height = body ? body->Bounds().Size().y : 0;
        if (height <= 0) return;
        Owner().SetLocalPosition({0, height + above, 0});
        SetEnabled(false);  // it hangs there for good
    }

private:
    float above = 1;

public:
    FIELDS(CharacterUI, above)
};
