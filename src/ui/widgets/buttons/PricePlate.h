#pragma once

#include "engine/world/Object.h"

/// A plate behind a price that the player can't pay, and behind its currency icon. Such a price is red, which can't be
/// read on the button's own colour.
class PricePlate : public Component {
public:
    void ShowBehind(Object& nextPrice);
    void OnLateFrame() override;

private:
    Ref<Object> price;

public:
    FIELDS(PricePlate)
};
