/*
 * Keeps the marks on a price button in step with its currency and the player's coins and gems.
 * `Show` fills the button, binds the tag to it and updates at once; after that `OnFrame` compares
 * `Wanted` with what is shown.
 */
#include "ui/screens/shop/cards/PriceTag.h"

#include "core/Runtime.h"
#include "core/variables/FloatVariable.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/widgets/buttons/ButtonBadge.h"
#include "ui/widgets/buttons/ButtonType.h"
#include "ui/widgets/buttons/ButtonWarning.h"

void PriceTag::Show(ButtonPrice& button, const ShopItem& item) {
    button.SetPrice(item->PriceModel.price.Value());
    button.SetCurrency(item->PriceModel.currency.Value());
    auto* tag = button.Owner().Find<PriceTag>();
    if (!tag) return;
    tag->item = item;
    tag->button = &button;
    tag->OnFrame();
}

PriceTag::Look PriceTag::Wanted() const {
    if (button->Purchased()) return {};
    auto currency = button->Currency();
    auto& has = Runtime::ResourceSettings();
    // Only coins and gems are compared with the price, so other currencies never give a warning.
    // With a price of 100, 99 coins warn and 100 don't.
    auto* purse = currency == Currency::Soft ? has.coins.get() : currency == Currency::Hard ? has.gems.get() : nullptr;
    return {.isAd = currency == Currency::Adv,
            .isFree = currency == Currency::Free,
            .isTooDear = purse && purse->Value() < item->PriceModel.priceValue};
}

void PriceTag::OnFrame() {
    if (!button) return;
    auto look = Wanted();
    // `shown` starts empty and so differs from any look, which makes the first update set all
    // three marks.
    if (std::exchange(shown, look) == look) return;
    Owner().Find<ButtonType>()->SetType(look.isAd ? ButtonTypeInternal::Advert : ButtonTypeInternal::Action);
    Owner().Find<ButtonBadge>()->SetActive(look.isFree);
    Owner().Find<ButtonWarning>()->SetIsWarning(look.isTooDear);
}
