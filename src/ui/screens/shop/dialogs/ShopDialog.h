#pragma once

#include "engine/flow/Sequence.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/shop/cards/ShopItemView.h"

/// A popup that asks before the tab buys. They all come and go in the same way.
class ShopDialog : public ShopItemView {
public:
    std::function<void()> purchaseCallback;

    void HandleClose(float delay);

    void OnCreate() override;

protected:
    /// The window drops in, its picture springs up, and then each of these buttons swells in its turn.
    Sequence Opening(float iconStart, std::initializer_list<Object*> buttons);
    /// Behind the halo. False when the item has no card.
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

/// Of each step with which the shop's windows open, close and make room.
constexpr float shopStepSeconds = 0.13f;

/// Swells and settles again, after all that is there.
void AppendPulse(Sequence&, Object&, float scale);
