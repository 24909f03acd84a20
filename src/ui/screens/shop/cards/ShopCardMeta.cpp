/*
 * Draws the card of a timed boost and switches it between its price and a countdown. Show fills in
 * the texts and colours, while SetPurchased swaps the button for the counter and starts CountDown.
 * OnEnable starts that routine again for a bought item.
 */
#include "ui/screens/shop/cards/ShopCardMeta.h"

#include "core/time/RemainingTimeFormatter.h"
#include "core/time/TimeUtils.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "settings/flags/ABProviderModule.h"
#include "ui/screens/shop/cards/PriceTag.h"

void ShopCardMeta::Show() {
    title->SetValue(config->RepresentationModel.title);
    subtitle->SetValue(config->RepresentationModel.subtitle);
    // The card switches itself off here, so the price and the background below are left as they
    // were.
    if (config->Type == ShopItemType::x2_loot && !ABProviderModule::GetX2AdvertisementEnabled())
        return Owner().SetActive(false);
    PriceTag::Show(*btn, config);
    Paint(cardColor == CardColor::Violet     ? violetBg
          : cardColor == CardColor::Blue     ? blueBg
          : cardColor == CardColor::DarkBlue ? darkBlueBg
                                             : redBg);
}

void ShopCardMeta::SetButtonState(bool state) {
    btn->Owner().SetActive(state);
    // The padding of 40 stands in for the hidden button at the bottom.
    contentLayout->padding.bottom = state ? 0 : 40;
    contentLayout->Refresh();
}

void ShopCardMeta::SetPreviewType(ShopItemPreviewType nextType) {
    ShopCard::SetPreviewType(nextType);
    if (nextType == ShopItemPreviewType::Minimal) SetButtonState(false);
}

void ShopCardMeta::SetPurchased(bool nextPurchased) {
    if (nextPurchased == btn->Purchased()) return;
    btn->SetPurchased(nextPurchased);
    SetButtonState(!nextPurchased);
    counterContainer->SetActive(nextPurchased);
    RestartCounter();
}

void ShopCardMeta::RestartCounter() {
    // Ends the earlier routine first, so that two countdowns don't write to the same text.
    EndRoutines();
    if (config && btn->Purchased() && IsWorking()) Run(CountDown());
}

Routine ShopCardMeta::CountDown() {
    while (true) {
        auto end = config->AvailableModel.expiresAt;
        auto now = TimeUtils::NowDateTime();
        // Without an end time the text stays empty but the loop goes on, so an end that is set
        // later is picked up. Once the end has passed, the text is cleared and the routine
        // finishes.
        counterText->SetValue(end && *end >= now ? RemainingTimeFormatter::Format(*end - now) : "");
        if (end && *end < now) co_return;
        co_await RealSeconds(updateInterval);
    }
}
