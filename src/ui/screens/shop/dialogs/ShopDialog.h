#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/shop/cards/ShopItemView.h"

/// The base of the popups that ask before an item is bought. They share the way in which they open and close.
class ShopDialog : public ShopItemView {
public:
    std::function<void()> purchaseCallback;

    void HandleClose(float delay);

    void OnCreate() override;

protected:
    /// The opening: the window drops in, its picture springs up, and then the `buttons` pulse one after another.
    Sequence Opening(float iconStart, std::initializer_list<Object*> buttons);
    /// Shows the item's card in the window. Returns false if the item has none.
    bool ShowCard(const ShopItem&);
    void Purchase();

    Ref<Text> titleText;
    Ref<Object> iconTransform;

private:
    Ref<FadeGroup> background, cardCanvas;
    Ref<Rectangle> cardRect;
    Sequence activeSequence;

public:
    FIELDS(ShopDialog, titleText, iconTransform, background, cardCanvas, cardRect)
    CALLS(HandleClose)
};

/// The seconds of each step in which the shop's windows open, close and move.
constexpr float shopStepSeconds = 0.13f;

/// Appends a pulse to the sequence: the object grows and shrinks again.
void AppendPulse(Sequence&, Object&, float scale);
