#pragma once

#include "engine/world/Object.h"

/// Lies in a button's row, behind a price and the sign before it: red can't be read on the button's own colour.
class PricePlate : public Component {
public:
    void ShowBehind(Object& nextPrice);
    void OnLateFrame() override;

private:
    Ref<Object> price;
    float padding = 10;

public:
    FIELDS(PricePlate, padding)
};
