/*
 * Chooses the sound event for a request from the UI and posts it through the base class. Where the
 * choice depends on a value, the call builds a small table and SoundFor() searches it. The
 * counting sound of currencies has a follow-up: a routine posts its stop event a second later. The
 * menu music and the pause functions also change settings in the manager, which then apply beyond
 * a single sound.
 */
#include "sound/modules/UISoundsManager.h"

#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GearType.h"
#include "sound/SoundsManager.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/currencies/ResourceType.h"

// Returns a copy of the event in the first row whose key matches. A key without a row gets
// `otherwise`, which is an empty event unless the caller gives one, so leaving out a row is how a
// value stays without a sound of its own.
template <class Key>
static SoundEvent SoundFor(Key key, std::initializer_list<std::pair<Key, const SoundEvent&>> table,
                           const SoundEvent& otherwise = {}) {
    for (auto& row : table)
        if (row.first == key) return row.second;
    return otherwise;
}

void UISoundsManager::PlayRefusal() const {
    manager.PlaySoundByName("Refusal");
}

void UISoundsManager::PlayLootBoxSound(LootBoxSoundItem item) const {
    using enum LootBoxSoundItem;
    // `ChestLoop`, `PieceToBar`, `PieceToSlides` and `UpgradeAvailable` have no row and get the
    // empty event. Mind the crossed names: `ChestJumpMap` uses `chestJump`, while `ChestJump` uses
    // `chestJumpModal`.
    PlaySoundByEvent(SoundFor(item, {{ChestOpen, uiConfig.chestOpen},
                                     {ChestFall, uiConfig.chestDrop},
                                     {ChestJump, uiConfig.chestJumpModal},
                                     {ChestJumpMap, uiConfig.chestJump},
                                     {GearScreen, uiConfig.chainMail},
                                     {PowerTokensScreen, uiConfig.chestToken},
                                     {PowerTokensHeroAppears, uiConfig.tokenHeroAppears},
                                     {ProgressBar, uiConfig.chestTokenToProgressBar},
                                     {ResultItemAppears, uiConfig.cardAppears}}));
}

void UISoundsManager::PlayRouletteReward(std::optional<RewardType> type) const {
    using enum RewardType;
    // An empty `type` equals none of the keys, so it gets `rouletteOther`, just like a kind
    // without a row, such as `Gears`.
    PlaySoundByEvent(SoundFor(type,
                              {{Coins, uiConfig.rouletteCoins},
                               {Gems, uiConfig.rouletteGems},
                               {Receipts, uiConfig.rouletteReceipts},
                               {Keys, uiConfig.rouletteKeys}},
                              uiConfig.rouletteOther));
}

void UISoundsManager::PlayMenuWorldSound(WorldType world) const {
    // The stop event is posted while the old world is still set, and the start event only after
    // the new one is, so that the music starts with the new world in place.
    PlaySoundByEvent(uiConfig.menuMusicStop);
    manager.SetGlobalWorld(world);
    PlaySoundByEvent(uiConfig.menuMusicStart);
}

void UISoundsManager::PlayGearSelect(GearType type) const {
    using enum GearType;
    PlaySoundByEvent(SoundFor(type, {{Medallion, uiConfig.jewelryGear},
                                     {Ring, uiConfig.jewelryGear},
                                     {Socks, uiConfig.socksGear},
                                     {Hat, uiConfig.chainMail},
                                     {Pants, uiConfig.chainMail}}));
}

void UISoundsManager::PlayHardModeEnabledToggle(bool nextEnabled) const {
    PlaySoundByEvent(nextEnabled ? uiConfig.hardModeEnable : uiConfig.normalModeEnable);
}

void UISoundsManager::PlaySpecialOfferOpen(SpecialOfferCategory category) const {
    using enum SpecialOfferCategory;
    PlaySoundByEvent(SoundFor(category, {{Hero, uiConfig.specialOfferHero}, {Chest, uiConfig.specialOfferChest}},
                              uiConfig.specialOfferBag));
}

void UISoundsManager::PlayResourceIncrementStart(ResourceType type) {
    using enum ResourceType;
    PlaySoundByEvent(SoundFor(type, {{Gem, uiConfig.gemIncrement}, {Coin, uiConfig.coinIncrement}}));
    // PlayResourceIncrementStop() doesn't cancel this routine. If a screen calls it after half a
    // second, the stop event is posted again when the second is over.
    counting.Run(StopAfterASecond(type));
}

Routine UISoundsManager::StopAfterASecond(ResourceType type) const {
    co_await RealSeconds(1);
    PlayResourceIncrementStop(type);
}

void UISoundsManager::PlayResourceIncrementStop(ResourceType type) const {
    using enum ResourceType;
    PlaySoundByEvent(SoundFor(type, {{Gem, uiConfig.gemIncrementStop}, {Coin, uiConfig.coinIncrementStop}}));
}

void UISoundsManager::PlayResourceStageReward(RewardType type) const {
    using enum RewardType;
    PlaySoundByEvent(SoundFor(type, {{Coins, uiConfig.coinCollectStageReward},
                                     {Gems, uiConfig.gemCollectStageReward},
                                     {Keys, uiConfig.keyCollectStageReward}}));
}

void UISoundsManager::PlayResourceBuy(ResourceType type) const {
    using enum ResourceType;
    PlaySoundByEvent(SoundFor(type, {{Gem, uiConfig.gemCollectBuy}, {Coin, uiConfig.coinCollectBuy}}));
}

void UISoundsManager::PlayLevelEndResource(RewardType type) const {
    using enum RewardType;
    // Gems have no row here, although PlayResourceStageReward() has one for them.
    PlaySoundByEvent(SoundFor(type, {{Keys, uiConfig.levelEndKeys}, {Coins, uiConfig.levelEndCoins}}));
}

void UISoundsManager::EnterPause() const {
    manager.SetState("STATE_window_overlay", "STATE_window_overlay_on");
}

void UISoundsManager::ExitPause() const {
    manager.SetState("STATE_window_overlay", "STATE_window_overlay_off");
}
