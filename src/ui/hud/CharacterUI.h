#pragma once

#include "engine/physics/Collider.h"

/// Puts its object, which holds a fighter's health bar, above the fighter's head. The numbers of hits rise from there.
class CharacterUI : public Component {
public:
    void OnLateFrame() override {
        auto* body = Owner().Parent()->Find<Collider>();
        float height = body ? body->Bounds().Size().y : 0;
        if (height <= 0) return;
        Owner().SetLocalPosition({0, height + above, 0});
        SetEnabled(false);  // the height never changes, so no further frames are needed
    }

private:
    float above = 1;

public:
    FIELDS(CharacterUI, above)
};
