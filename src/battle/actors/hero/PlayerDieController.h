#pragma once

#include "engine/world/Component.h"

/// Stops the hero when he dies, and sets him going again when he is brought back.
class PlayerDieController : public Component {
public:
    void OnCreate() override;

private:
    void OnDie();
    void OnResurrect();
    void ShowBars(bool);

public:
    FIELDS(PlayerDieController)
};
