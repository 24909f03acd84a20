#pragma once

#include "engine/world/Object.h"

/// A plate behind a price and its currency icon, in the same row of a button: red text can't be read on the button's
/// own colour.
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
