/*
 * Gives the shop's popups their shared opening, closing and purchase steps. Opening and
 * HandleClose use the same active sequence and stop the earlier one first, so closing during the
 * opening doesn't leave two movements on the same objects.
 */
#include "ui/screens/shop/dialogs/ShopDialog.h"

#include "engine/flow/Moves.h"
#include "ui/screens/popups/Popup.h"
#include "ui/widgets/WidgetMoves.h"

// The offset from which the window slides in, and to which it slides out.
constexpr float dialogDrop = 30;

void AppendPulse(Sequence& sequence, Object& object, float scale) {
    sequence.Append(ScaleTo(object, scale, shopStepSeconds).Ease(Ease::InCirc))
        .Append(ScaleTo(object, 1, shopStepSeconds).Ease(Ease::OutCirc));
}

void ShopDialog::OnCreate() {
    titleText->shadow = Colour{56 / 255.f, 45 / 255.f, 61 / 255.f};
}

bool ShopDialog::ShowCard(const ShopItem& item) {
    auto* card = MakeCard(item, *iconTransform, ShopItemPreviewType::Minimal);
    // Makes the card the second child, after the first one and before the rest.
    if (card) card->Owner().SetSiblingIndex(1);
    return card;
}

void ShopDialog::Purchase() {
    if (auto purchase = purchaseCallback) purchase();  // calls a copy, since the call may close this popup
}

Sequence ShopDialog::Opening(float iconStart, std::initializer_list<Object*> buttons) {
    activeSequence.Kill();
    // Set at once, since the picture's own step starts only after the fades and the slide, which
    // take 0.2 seconds together.
    iconTransform->SetLocalScale(glm::vec3(iconStart));
    activeSequence = Sequence(*this);
    activeSequence.Append(OpacityTo(*background, 1, 0.1f).From(0))
        .Join(OpacityTo(*cardCanvas, 1, 0.2f).From(0))
        .Join(SlideTo(*cardRect, 1, 0, 0.2f).From(dialogDrop))
        .Append(ScaleTo(*iconTransform, 1, shopStepSeconds).Ease(Ease::InOutBack));
    // Each button adds two steps of 0.13 seconds, so two buttons take 0.52 seconds.
    for (auto* button : buttons) AppendPulse(activeSequence, *button, 1.05f);
    return activeSequence;
}

void ShopDialog::HandleClose(float delay) {
    auto& popup = *Owner().Find<Popup>();
    // A second request to close is ignored, so it can't restart the movement.
    if (popup.IsClosing()) return;
    activeSequence.Kill();
    activeSequence = Sequence(*this);
    activeSequence.Append(OpacityTo(*background, 0, 0.2f))
        .Join(OpacityTo(*cardCanvas, 0, 0.1f))
        .Join(SlideTo(*cardRect, 1, dialogDrop, 0.1f))
        .Delay(delay);
    popup.CloseAfter(activeSequence);
}
