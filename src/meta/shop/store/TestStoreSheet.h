#pragma once

#include "engine/base/Signal.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Component.h"

/// The test store's dialog that asks whether to buy. It covers everything, and stays open when the scene below changes.
class TestStoreSheet : public Component {
public:
    static TestStoreSheet& Show(const std::string& product, const std::string& price, const std::string& purse,
                                bool isAffordable);
    Signal<bool> OnClosed;  ///< whether the player buys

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
