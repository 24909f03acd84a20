/*
 * Opens a special offer in a scene of its own, fills it, counts down to its end and carries out
 * its purchase. A tap on the button leads through TryToPurchase() and HandleResult() to Reveal(),
 * which lets the cards fly off, opens the reward popups and has the last of them close the offer.
 * These steps share currentPurchase: while it is set, a second purchase is ignored, and neither
 * the player's dismissal nor the countdown closes the popup.
 */
#include "ui/screens/shop/offers/SpecialOfferPopup.h"

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/time/RemainingTimeFormatter.h"
#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "online/analytics/RewardOrigins.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"
#include "ui/screens/shop/cards/PriceTag.h"
#include "ui/screens/shop/offers/ShopSpecialCard.h"

constexpr const char* offerScene = "SpecialOfferDetails";

void GameSceneManager::OpenSpecialOfferPopup(ShopItem offer, Callback onCloseCallback) {
    if (!offer) return;
    OpenPopup<SpecialOfferPopup>(offerScene, [&](auto& popup) {
        if (onCloseCallback) popup.OnClose.Subscribe(std::move(onCloseCallback));
        popup.Build(offer);
        popup.AnimateOpen();
    });
}

void SpecialOfferPopup::OnCreate() {
    button->onClick.Subscribe([this] { HandlePurchase(); });
}

void SpecialOfferPopup::HandleClose() {
    OnClose.Raise();
    // Undoes the lock that Reveal() sets; it also runs when nothing was bought.
    Runtime::ResourceSettings().SetTempViewMagicPartsLocked(false);
    GameSceneManager::ClosePopupByName(offerScene);
}

void SpecialOfferPopup::HandleDismiss() {
    if (!currentPurchase) HandleClose();
}

// ---- filling the popup

void SpecialOfferPopup::Build(const ShopItem& item) {
    // Stored first, since SetPrice(), BuildCards() and UpdateTexts() read it.
    shopConfig = item;
    PriceTag::Show(*buttonPrice, item);
    disposables += item->PriceModel.currency.Subscribe([this](Currency next) { SetCurrency(next); });
    disposables += item->PriceModel.price.Subscribe([this](auto& next) { SetPrice(next); }, true);
    disposables +=
        item->AvailableModel.purchasedCount.Subscribe([this](int) { ShowPurchaseLimit(*remainingText, *shopConfig); });
    BuildCards();

    auto& looks = item->RepresentationModel;
    if (looks.gradientFrom.a > 0 && looks.gradientTo.a > 0) {
        backGrad->SetDeepColor(looks.gradientTo);
        backGrad->SetMainColor(looks.gradientFrom);
        backGrad->SetGlowColor(looks.gradientFrom);
    }
    if (looks.icon) iconImage->icon = looks.icon;
    UpdateTexts();
}

void SpecialOfferPopup::SetPrice(const std::string& next) {
    buttonPrice->SetPrice(next);
    buttonPrice->SetPreviousPrice(shopConfig->PriceModel.PriceBeforeDiscount);
}

void SpecialOfferPopup::BuildCards() {
    auto& model = ResourceReward::GenerateFromSpecialOffer(*shopConfig);
    auto rows = CardFan::Rows(int(model.size()));
    // In a row of five the middle is card 2. Card 3 moves from place 3 to 2, then card 4 from 4 to
    // 2, which gives the order 0, 1, 4, 3, 2: on both sides, the nearer a card is to the middle,
    // the later it comes.
    for (auto& row : rows)
        for (int i = 0, middle = row.count / 2; i < row.count; ++i) {
            auto& arm = prefResourceCard->Copy(&cardRow->Owner());
            Rectangle::On(arm).SetPosition({0, row.height});
            arm.SetLocalRotation(FromAngles({0, 0, row.Degrees(i)}));
            auto& card = *arm.Find<FlyingCard>();
            card.scale = row.Scale(i);
            // Needs the scale set above. views grows by one per card, even for a reward without a
            // preview, so its size is the index of the next reward across both rows.
            card.Build(*model[views.size()]);
            // Draws the middle card over the others.
            if (i > middle) arm.SetSiblingIndex(std::max(0, arm.SiblingIndex() + middle - i));
            views.emplace_back(&card);
        }
    // With two rows the icon's height depends on the lower one: a scale of 0.67 puts it at 650 +
    // 67 = 717.
    if (rows.size() > 1) Rectangle::On(iconImage->Owner()).SetPosition({0, 650 + rows.back().scale * 100});
}

void SpecialOfferPopup::UpdateTexts() {
    auto& looks = shopConfig->RepresentationModel;
    titleText->SetValue(looks.title);
    subtitleText->SetValue(looks.subtitle);
    descriptionText->SetValue(looks.description);
    ShowPurchaseLimit(*remainingText, *shopConfig);

    if (countdownCoroutine) countdownCoroutine->Dispose();
    // A default DateTime stands for an offer without an end: the countdown is hidden and no
    // routine starts.
    auto end = shopConfig->AvailableModel.expiresAt.value_or(DateTime{});
    countdown->Owner().SetActive(end != DateTime{});
    if (end != DateTime{}) countdownCoroutine = Run(CountDown(end));
}

/// Closes the popup when the offer has ended.
Routine SpecialOfferPopup::CountDown(DateTime expiresAt) {
    // The end is noticed when the routine next wakes, up to 60 s late: if 10 s are left at one
    // check, the popup stays open for about 50 s after the end.
    while (TimeUtils::NowDateTime() <= expiresAt && shopConfig->AvailableModel.exist.Value()) {
        countdownText->SetValue(RemainingTimeFormatter::Format(expiresAt - TimeUtils::NowDateTime()));
        co_await RealSeconds(updateInterval);
    }
    countdownText->SetValue("");
    co_await Until([this] { return !currentPurchase; });  // a purchase that began before the end is still completed
    HandleClose();
}

// ---- buying

void SpecialOfferPopup::TryToPurchase() {
    if (currentPurchase) return;
    currentPurchase.Start(shopConfig->id,
                          {*this, [this](bool is) { SetLoading(is); }, prefCoverUp, parentCanvas.Get(),
                           "Failed to cover up animation in special offer", "Shop exception (special offer)"},
                          [this](auto& result) { HandleResult(result); });
}

void SpecialOfferPopup::HandleResult(const PurchaseResult& result) {
    // currentPurchase stays set on this path, so that the player can't dismiss the popup when
    // Reveal() starts. A purchase that is successful but not final ends below, without a reward or
    // a message.
    if (result.isSuccessful && result.finallyPurchased) {
        Run(Reveal(result));
        return;
    }
    currentPurchase.End();
    if (result.isSuccessful) return;
    if (!shopConfig->AvailableModel.exist.Value()) {  // the offer may have expired since the countdown was last updated
        ShowRefusal(Engine::Terms().Find("shop.error.ended"));
        return HandleClose();
    }
    // If the currency that ran short is itself sold in the shop, leads to a popup that sells it;
    // the amount passed is the whole price, not the missing part.
    auto sells = CurrencyToShopItemTypeMap.find(result.insufficentCurrency);
    if (sells == CurrencyToShopItemTypeMap.end()) return ShowRefusal(result.message);
    GameSceneManager::OpenInsufficentPopup(sells->second, ToInt(shopConfig->PriceModel.priceValue), [] {});
}

/// Shows what was granted, not the offer's contents: these may already be those of the next purchase.
Routine SpecialOfferPopup::Reveal(PurchaseResult result) {
    // Otherwise the countdown could still change its text or close the popup during the steps
    // below.
    if (countdownCoroutine) countdownCoroutine->Dispose();
    Runtime::ResourceSettings().SetTempViewMagicPartsLocked(true);
    SetLoading(false);
    auto model = ResourceReward::GenerateFromShopReward(result.granted);
    co_await AnimatePurchased();
    currentPurchase.Uncover();

    // The reward popup may outlive this one, so the callback holds a Ref and checks it first.
    auto close = [popup = Ref<SpecialOfferPopup>(this)] {
        if (popup) popup->HandleClose();
    };
    auto& boxes = result.granted.lootboxesModel.lootboxes;
    bool isFree = result.paidWith == Currency::Free || result.paidWith == Currency::Adv;
    // A single box that is shown once shares a popup with the other rewards. Otherwise the boxes
    // open one after another, each waiting until the reward popup before it is gone, and the final
    // popup follows; with no boxes that one opens at once.
    if (boxes.size() == 1 && boxes[0].DisplayedCount == 1) {
        GameSceneManager::OpenRewardPopup(boxes[0].LootBox, boxes[0].LootBoxActions, model, close,
                                          ChestOrigin::main_menu, isFree);
        co_return;
    }
    for (auto& box : boxes) {
        LootBoxOpener::Instance().OpenWithoutPriceWithActions(box.LootBox, box.LootBoxActions, {},
                                                              ChestOrigin::main_menu, isFree);
        co_await Until([] { return !Engine::Scenes().Find(ResourceRewardPopup::PopupId); });
    }
    GameSceneManager::OpenRewardPopup(model, close, "");
}
