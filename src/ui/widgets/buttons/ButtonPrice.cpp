/*
 * Gathers changes to a button's price into one redraw. The setters and OnEnable call
 * ScheduleUpdate, which starts a single routine per frame; scheduledUpdate marks that one is
 * pending. At the end of the frame the routine sets the background, then the icon, then the text
 * from the current fields.
 */
#include "ui/widgets/buttons/ButtonPrice.h"

#include <algorithm>

#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"

void ButtonPrice::OnCreate() {
    hasText = !currrentPriceText->Value().empty();
    // The field is emptied first, because SetPreviousPrice ignores a value equal to the stored one
    // and would leave the loaded price unshown.
    SetPreviousPrice(std::exchange(previousPrice, {}));
    disposables += Engine::Terms().languageChanged.Subscribe([this] { ScheduleUpdate(); });
}

/// The price may have changed while the button was disabled.
void ButtonPrice::OnEnable() {
    ScheduleUpdate();
}

void ButtonPrice::SetPreviousPrice(std::string next) {
    if (std::exchange(previousPrice, next) == next || next.empty()) return;
    previousPriceGroup->SetActive(true);
    previousPriceText->SetValue(next);
}

void ButtonPrice::ScheduleUpdate() {
    if (!scheduledUpdate && IsWorking()) scheduledUpdate = Run(UpdateAtEndOfFrame());
}

Routine ButtonPrice::UpdateAtEndOfFrame() {
    co_await EndOfFrame();
    // Cleared before the currency check, so that a later change can schedule again even if this
    // pass draws nothing.
    scheduledUpdate = nullptr;
    if (!currency) co_return;
    background->tint = purchased ? backgroundPurchasedColor : Colour();
    UpdateIcon();
    UpdateText();
}

void ButtonPrice::UpdateIcon() {
    if (purchased || price.empty()) return icon->Hide();
    auto found = std::ranges::find(spriteConfig, *currency, &PriceIconSpriteConfig::currency);
    icon->SetSprite(found == spriteConfig.end() ? nullptr : found->sprite, false);
}

void ButtonPrice::UpdateText() {
    auto wanted = purchased       ? Engine::Terms().FindOrSame("shop.other.purchased")
                  : price.empty() ? Engine::Terms().FindOrSame("shop.other.free")
                                  : price;
    currrentPriceText->SetTags(currency != ::Currency::Fiat);  // the store has written its price as it should be read
    if (currrentPriceText->Value() == wanted) return;
    if (std::exchange(hasText, true)) {
        auto& label = currrentPriceText->Owner();
        // Finishes a growth that is still running, so that two quick changes don't scale the label
        // at the same time.
        Engine::Tweens().Complete(label);
        ScaleTo(label, 1.3f, 0.3f).Ease(Ease::InBack).Yoyo(2).OnEnd([&label] { label.SetLocalScale(glm::vec3(1)); });
    }
    currrentPriceText->SetValue(wanted);
}
