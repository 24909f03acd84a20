/*
 * Fills the shop's card for a special offer and keeps its price, purchase count and countdown up
 * to date. Show() empties the card container, then adds small cards in a fixed order: energy,
 * gems, coins and the first chest, then other rewards until maxItems is reached. These steps share
 * the container, whose number of children tells how much is already shown. The countdown is a
 * routine that starts when the card is enabled or built, whichever comes last.
 */
#include "ui/screens/shop/offers/ShopSpecialCard.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/time/ClockText.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/layout/Layout.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "ui/screens/rewards/ByRewardType.h"
#include "ui/screens/shop/offers/ShopCardTiny.h"

void ShowPurchaseLimit(Text& text, const ShopItemModelBase& item) {
    int bought = item.AvailableModel.purchasedCount.Value(), most = item.AvailableModel.maxPurchaseCount.Value();
    if (most < 2)
        text.SetTerm("shop.other.onetimepurchase");
    else
        text.SetTerm("shop.other.boughtcount", {std::to_string(bought), std::to_string(most)});
}

void ShopSpecialCard::Build(const ShopItem& item) {
    // The base class goes first: the handlers below read config, which this class does not set
    // itself.
    ShopCard::Build(item);
    auto& available = item->AvailableModel;
    disposables += available.purchasedCount.Subscribe([this](int) { UpdateRemainingText(); }, true);
    disposables += available.maxPurchaseCount.Subscribe([this](int) { UpdateRemainingText(); });
    disposables += item->PriceModel.price.Subscribe([this](auto&) { ShowPreviousPrice(); });
    // OnEnable() starts no countdown while config is empty, so a card that was enabled before it
    // was built has to start it here.
    if (IsWorking()) OnEnable();
}

void ShopSpecialCard::Show() {
    ShowLooks();
    ShowPrice();
    ShowPreviousPrice();
    // Walks over a copy, as destroying a child may change the list. The old cards have to go
    // before new ones come, since ShowOtherRewards() counts the children.
    for (auto* old : std::vector(cardContainer->Children())) old->Destroy();
    auto& rewards = ResourceReward::GenerateFromSpecialOffer(*config);
    ShowResources(rewards);
    ShowOtherRewards(rewards);
    ShowHowManyMore(int(rewards.size()) - maxItems);
}

void ShopSpecialCard::ShowLooks() {
    auto& looks = config->RepresentationModel;
    titleText->SetValue(looks.title);
    if (!looks.subtitle.empty()) subtitleText->SetValue(looks.subtitle);
    containsText->SetValue(looks.content.empty() ? looks.description : looks.content);
    if (looks.icon) iconContainer->icon = looks.icon;
    if (looks.gradient) bg->picture = looks.gradient;
    if (looks.gradientFrom.a == 0 || looks.gradientTo.a == 0) return;
    bg->colour = looks.gradientFrom;
    bg->bottom = looks.gradientTo;
}

void ShopSpecialCard::ShowPreviousPrice() {
    btn->SetPreviousPrice(config->PriceModel.PriceBeforeDiscount);
}

void ShopSpecialCard::ShowResources(const RewardList& rewards) {
    auto add = [this](const Template& pref, ShopItemType type, int amount, std::shared_ptr<Icon> icon = {}) {
        auto& card = *pref.Copy(cardContainer.Get()).Find<ShopCardTiny>();
        card.amount = amount;
        card.type = type;
        card.icon = std::move(icon);
    };
    auto& reward = config->RewardModel;
    // At most four cards come from this method, one for each kind, so it can't exceed maxItems by
    // itself.
    if (reward.energyAmount > 0) add(*prefNrgCard, ShopItemType::Energy, reward.energyAmount);
    if (reward.hardAmount > 0) add(*prefGemCard, ShopItemType::Gems, reward.hardAmount);
    if (reward.softAmount > 0) add(*prefCoinCard, ShopItemType::Coins, reward.softAmount);
    auto chest = std::ranges::find(rewards, RewardType::Chests, [](auto& one) { return one->Type(); });
    if (chest == rewards.end()) return;
    auto& first = dynamic_cast<ChestRewardData&>(**chest);
    add(*prefChestCard, ShopItemType::Chest, first.count, first.model.view->iconShop128);
}

void ShopSpecialCard::ShowOtherRewards(const RewardList& rewards) {
    bool isFirstChest = true;  // the first chest is left out here, since ShowResources() has already shown it
    for (auto& reward : rewards) {
        if (std::ssize(cardContainer->Children()) >= maxItems) return;
        // The exchange runs only for a chest, so just the first one is skipped and a second one
        // goes on to EntryFor().
        if (reward->Type() == RewardType::Chests && std::exchange(isFirstChest, false)) continue;
        if (auto* entry = EntryFor(prefs, reward->Type()))
            entry->pref->Copy(cardContainer.Get()).Find<BaseRewardPreview>()->Build(*reward);
    }
}

void ShopSpecialCard::ShowHowManyMore(int count) {
    extraGroup->SetActive(count > 0);
    extraGroupBg->SetActive(count > 0);
    cardsWrapper->SetLength(1, count > 0 ? 215 : 140);
    if (count > 0) extraText->SetParameter("COUNT", std::to_string(count));
}

void ShopSpecialCard::UpdateRemainingText() {
    ShowPurchaseLimit(*remainingText, *config);
}

void ShopSpecialCard::SetLoading(bool nextLoading) {
    ShopCard::SetLoading(nextLoading);
    GreyOut(nextLoading);
}

// ---- the countdown

void ShopSpecialCard::OnEnable() {
    EndRoutines();
    if (config) Run(CountDown());
}

std::string ShopSpecialCard::CountdownText(std::chrono::milliseconds left) {
    auto seconds = std::chrono::duration_cast<std::chrono::seconds>(left).count();
    auto clock = ClockText(seconds);
    // Compares the exact time, not the whole seconds: 24 hours get the clock alone, half a second
    // more adds the days. For 190809 seconds these are 190809 / 86400 = 2.
    if (left <= std::chrono::hours(24)) return clock;
    return fmt::format("{}{} {}", seconds / 86400, Engine::Terms().Find("common.shortday"), clock);
}

Routine ShopSpecialCard::CountDown() {
    while (true) {
        // Read anew at each update, so a changed end is picked up. Without an end the countdown
        // stays hidden but the loop goes on; once the end has passed the routine finishes, and
        // OnEnable() has to start it again.
        auto end = config->AvailableModel.expiresAt;
        auto now = TimeUtils::NowDateTime();
        bool isRunning = end && *end >= now;
        countdownText->SetValue(isRunning ? CountdownText(*end - now) : "");
        countdownText->Owner().Parent()->SetActive(isRunning);
        if (end && !isRunning) co_return;
        co_await RealSeconds(updateInterval);
    }
}
