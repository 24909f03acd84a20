#pragma once

#include "engine/world/Component.h"

class PlayerAttack;
class PlayerMovement;

/// Lets the hero reload faster from when he begins to run until his next shot. So he shoots as soon as he stops, even
/// after a single step aside.
class QuickDraw : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    void HurryUp(float plus);

    Ref<PlayerAttack> attack;
    Ref<PlayerMovement> movement;
    float added = 0;  // to the hero's attack speed

    float factor = 2;  // for the attack speed that he has without effects

public:
    FIELDS(QuickDraw, factor)
};
