/*
 * Charges for a chest, grants its content and only then shows it. Calculate picks fixed or random
 * content and returns it as actions that have not run yet, so an error in the balance surfaces
 * before the player has lost or gained anything. Open adds the price, the count of opened boxes
 * and the price report around this, while OpenWithoutPrice goes straight to the grant. Both end in
 * OpenWithoutPriceWithActions, which applies the actions and hands them to the popup.
 */
#include "meta/rewards/boxes/LootBoxOpener.h"

#include <algorithm>

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "engine/EngineLocal.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/world/Object.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RollRewardHelper.h"
#include "meta/rewards/boxes/LootBoxContent.h"
#include "online/analytics/StatModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

// Relies on OnCreate to record the component. If the engine's reference is empty, a new object
// with the component is made.
LootBoxOpener& LootBoxOpener::Instance() {
    auto& instanceInternal = EngineLocal<Ref<LootBoxOpener>>();
    return instanceInternal ? *instanceInternal : Object::Make("lootboxOpener").Add<LootBoxOpener>();
}

void LootBoxOpener::OnCreate() {
    EngineLocal<Ref<LootBoxOpener>>() = this;
}

// Catches everything, because it runs after the payment and the grant, when an exception must not
// make Open fail.
static void ReportBoxPrice(const LootBox& box) try {
    if (auto& stats = GameServices::Instance().statModule)
        stats->ReportCurrencySpent(box.name, 0, ToInt(box.settings.priceGems), ToInt(box.settings.priceKeys), 0);
} catch (...) {
    Log::Caught("the report of a chest's price");
}

bool LootBoxOpener::Open(const LootBox& box, Callback callback, ChestOrigin origin) {
    auto &keys = *Runtime::ResourceSettings().keys, &gems = *Runtime::ResourceSettings().gems;
    // A price of zero or less is never lacking, and an exact amount is enough: a price of 5 passes
    // with 5 keys and fails with 4.
    auto lacks = [](float price, FloatVariable& counter) { return price > 0 && price > counter.Value(); };
    if (lacks(box.settings.priceKeys, keys) || lacks(box.settings.priceGems, gems)) return false;
    auto actions = Calculate(box);  // before the player pays, since it can throw

    // Lives until Open returns, so the payment, the content and the count of opened boxes all fall
    // within it.
    GrantStep step;
    keys.Add(-box.settings.priceKeys);
    gems.Add(-box.settings.priceGems);
    Runtime::UnconventionalResources().AfterOpenKeysBox(box);
    OpenWithoutPriceWithActions(box, std::move(actions), std::move(callback), origin, false);
    // Raised after Calculate has read it, so a fixed box is looked up by the number of boxes
    // opened before this one.
    Runtime::PlayerState().economyData->IncrementLootBoxCountByRootName(box.settings.root);
    ReportBoxPrice(box);
    return true;
}

void LootBoxOpener::OpenWithoutPrice(const LootBox& box, Callback callback, ChestOrigin origin, bool isFree) {
    OpenWithoutPriceWithActions(box, Calculate(box), std::move(callback), origin, isFree);
}

void LootBoxOpener::OpenWithoutPriceWithActions(const LootBox& box, Actions actions, Callback callback,
                                                ChestOrigin origin, bool isFree) {
    GrantStep step;
    Runtime::ResourceSettings().SyncTempViewMagicParts();
    // Must come before the popup call below, which moves the actions away.
    for (auto& action : actions) action.Apply();
    // The content has already been granted, so an error while showing it must not stop the GrantStep.
    Guarded("showing the chest " + box.name,
            [&] { GameSceneManager::OpenRewardPopup(box, std::move(actions), std::move(callback), origin, isFree); });
}

LootBoxOpener::Actions LootBoxOpener::Calculate(const LootBox& box) {
    auto& economy = *Runtime::PlayerState().economyData;
    auto& root = box.settings.root;
    if (economy.isFixedLootBoxEnabled) {
        int opened = economy.GetLootBoxCountByRootName(root);
        // A fixed box replaces the random roll completely. If none is listed for this root and
        // count, the box is rolled as usual.
        if (auto* fixed = Runtime::UnconventionalResources().GetFixedLootboxByRootAndCount(root, opened))
            return Calculate({}, {*fixed});
    }
    return Calculate({box.settings}, {});
}

LootBoxOpener::Actions LootBoxOpener::Calculate(const std::vector<LootBoxSettings>& boxes,
                                                const std::vector<FixedLootBoxSettings>& fixed) {
    LootBoxContent content;
    for (auto& scripted : fixed) content.AddFixed(scripted);
    for (auto& box : boxes) {
        // The link only swaps the settings that are rolled. The count still comes from the box
        // that holds the link.
        auto& [linked, count] = box.overrideContentLink;
        auto& rolled = linked.empty() ? box : Runtime::UnconventionalResources().ByName(linked).settings;
        // A count of 0 or -2 still rolls once, and a count above the limit is cut to it.
        for (int i = 0; i < std::clamp(count, 1, RollRewardHelper::mostAtOnce); ++i) content.AddRoll(rolled);
    }
    auto items = ResourceReward::MergeRewardData({}, content.items);
    // Stable, so rewards of the same type keep the order in which the merge returned them.
    std::ranges::stable_sort(items, {}, &IRewardData::Type);
    Actions actions;
    // Each action captures its own copy of `item`, since `items` ends with this function.
    for (auto& item : items) actions.push_back({item, [item] { item->Apply(); }});
    return actions;
}
