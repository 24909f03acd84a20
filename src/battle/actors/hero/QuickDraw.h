#pragma once

#include "engine/world/Component.h"

class PlayerAttack;
class PlayerMovement;

/// Lets the hero reload faster while he runs. So he shoots as soon as he stops after a step aside, but a mere tap on
/// the screen gains him nothing.
class QuickDraw : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    Ref<PlayerAttack> attack;
    Ref<PlayerMovement> movement;
    float factor = 2;  // how much faster

public:
    FIELDS(QuickDraw, factor)
};
