#pragma once

#include "engine/base/Signal.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Component.h"

/// The dialog in which the test store asks whether to buy. It covers everything, and stays open
/// when the scene below is replaced.
class TestStoreSheet : public Component {
public:
    static TestStoreSheet& Show(const std::string& product, const std::string& price, const std::string& purse,
                                bool isAffordable);
    Signal<bool> OnClosed;  ///< raised with true if the player buys

    void HandleBuy() { Close(true); }
    void HandleCancel() { Close(false); }

    void OnLateFrame() override;

private:
    void Close(bool buys);

    Ref<Text> product, price, purse;
    Colour shortColour;

public:
    FIELDS(TestStoreSheet, product, price, purse, shortColour)
    CALLS(HandleBuy, HandleCancel)
};
