#include "meta/rewards/DefaultLevelCompleteView.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/GearDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAnimation.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelLifecycle.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/world/Scenes.h"
#include "meta/ads/AdvModule.h"
#include "meta/rewards/BattleReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/StatModule.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/CurrencyModule.h"
#include "ui/screens/levelend/LevelEndPopup.h"
#include "ui/screens/menu/MainSceneController.h"

DefaultLevelCompleteView::DefaultLevelCompleteView()
    : bestBefore(Runtime::LevelSettingsProvider().Current().MaxSection()) {
    disposables += Runtime::EventService().Battle.SectionClean.Subscribe(
        [this](const SectionData& section) { OnSectionClean(section); });
    // A resumed battle begins in the last section that the hero had cleared. So SectionClean is never published for the
    // sections before that one.
    disposables += Runtime::EventService().Battle.SectionChanged.Subscribe([this](const SectionData& section) {
        for (auto& earlier : CurrentMap().GetAllSectionData())
            if (earlier.idx < section.idx) CountKeys(earlier);
    });
}

void DefaultLevelCompleteView::OnSectionClean(const SectionData& section) {
    CountKeys(section);
    cleanSections = section.idx + 1;
    if (section.idx == CurrentMap().LastSectionIndex()) Run(KeepWin());
}

void DefaultLevelCompleteView::CountKeys(const SectionData& section) {
    auto& state = Runtime::PlayerState();
    auto& modes = Runtime::LevelSettingsProvider();
    SectionRewardInfo info{modes.Current().PlayedLevelIndex(), section.idx, modes.IsHard()};
    int keys = section.meta.sectionOneTimeKeysReward;
    if (keys < 1 || std::ranges::count(state.gameData.sectionRewardInfo, info) || std::ranges::count(cleaned, info))
        return;
    sectionKeys += keys;
    cleaned.push_back(info);
}

// ---- The result of the battle

static LevelCompleteData WithLootTimes(int factor, LevelCompleteData data) {
    data.coins *= factor;
    data.keys *= factor;
    return data;
}

/// The battle is won, but its drops still fly to the hero, and the result is only shown when he has them.
Routine DefaultLevelCompleteView::KeepWin() {
    co_await NextFrame();  // the drops of the last enemy appear one frame later
    KeepWithFinds(CalculateLevelCompleteData(false, false));
}

/// Also keeps what still flies to the hero, which he gets even if he is dead: what he has touched, and all from clean
/// sections.
void DefaultLevelCompleteView::KeepWithFinds(const LevelCompleteData& data) {
    GrantStep step;
    BattleReward::ForgetKept();  // its finds are counted anew
    Keep(data);
    finds.Dispose();
    for (auto& section : CurrentMap().GetAllSectionData()) {
        for (auto& drop : section.drop) {
            if (!drop || drop->IsExecuted() || (section.idx >= cleanSections && !drop->IsTouched())) continue;
            if (auto* gear = dynamic_cast<GearDrop*>(drop.Get())) finds += BattleReward::KeepUntilTaken(*gear);
            if (auto* receipts = dynamic_cast<GearReceiptDrop*>(drop.Get()))
                finds += BattleReward::KeepUntilTaken(*receipts);
        }
    }
}

void DefaultLevelCompleteView::Keep(const LevelCompleteData& data) const {
    BattleReward::Keep(BattleReward::From(WithLootTimes(PlainLootFactor(), data), cleaned));
}

void DefaultLevelCompleteView::DoCompleteLevel(bool isFailed, bool isQuit) {
    auto data = CalculateLevelCompleteData(isFailed, isQuit);
    if (isQuit) {
        GrantStep step;
        KeepWithFinds(data);
        CompleteLevel(data);
        // He has the finds now, so they must not reach him once more while the scene closes.
        for (auto& section : CurrentMap().GetAllSectionData()) BattleStateSaveModule::RemoveDropFromSection(section);
        return;
    }
    open = data;
    isFailed ? KeepWithFinds(data) : Keep(data);
    Run(ShowResult(data));
}

void DefaultLevelCompleteView::CollectOpenResult() {
    if (!open) return;
    EndRoutines();
    // If the player has already watched the ad that doubles the reward, Answer() is `collectX2`.
    auto* popup = Engine::Scenes().FindFirst<LevelEndPopup>();
    OnChoice(popup ? popup->Answer() : AfterLevelCompleteAction::collect, *open);
}

/// Sets whether the hero can be revived, and whether the reward can be doubled.
static void AddOffers(LevelCompleteData& data, bool foreverRevive) {
    auto& services = GameServices::Instance();
    auto& revives = services.levelLifecycle->RevivesLeft();
    auto hasAd = [&](AdvPlacement place) {
        return services.advModule && services.advModule->CanShow(NameOf(place), true).Value();
    };
    data.x2Allowed = hasAd(AdvPlacement::incomeX2) && data.isWin && ABProviderModule::GetX2AdvertisementEnabled();
    data.isAdReviveAllowed = revives.AdRevivesLeft() >= 1 && hasAd(AdvPlacement::revive);
    data.isGemReviveAllowed = revives.GemRevivesLeft() >= 1 || foreverRevive;
    data.isAllowRevive = data.isAdReviveAllowed || data.isGemReviveAllowed;
}

/// Adds coins, keys, energy and hero parts from the level's loot boxes. `part` is the
/// part of them that the player gets.
static void AddExtraLoot(LevelCompleteData& data, const LevelInfo& level, float part) try {
    auto share = [&](int value) { return ToInt(std::floor(part * float(value))); };
    for (auto& action : LootBoxOpener::Calculate(level.additionLootBoxes, level.additionFixedLootBoxes)) {
        if (auto* simple = dynamic_cast<SimpleResourceRewardData*>(action.data.get())) {
            if (simple->Type() == RewardType::Coins) data.coins += share(simple->Value);
            if (simple->Type() == RewardType::Keys) data.keys += share(simple->Value);
            if (simple->Type() == RewardType::Energy) data.energy += share(simple->Value);
        } else if (auto* parts = dynamic_cast<PartRewardData*>(action.data.get())) {
            parts->Value = share(parts->Value);
            if (parts->Value >= 1) data.pickedDrop.parts.emplace_back(action.data);
        }
    }
} catch (...) {
    Log::Caught("the extra loot of a level");  // without this catch, an error would prevent the end of the battle
}

/// After a defeat, the reward depends on the section that was reached. If the player gives
/// up, he gets only the hero parts.
LevelCompleteData DefaultLevelCompleteView::CalculateLevelCompleteData(bool isFailed, bool isQuit) const {
    auto& state = Runtime::PlayerState();
    auto& modes = Runtime::LevelSettingsProvider();
    auto& levels = modes.Current();
    int section = CurrentMap().CurrentSectionIndex(), level = levels.PlayedLevelIndex();
    LevelCompleteData data;
    data.isQuit = isQuit;
    data.isWin = !isFailed;
    bool isCampaign = !modes.IsHard() && !modes.IsEventBattle();
    data.isNewWorldUnlocked =
        isCampaign && !isFailed && level == state.level->last_world && level != int(levels.Levels().size()) - 1;
    data.pickedDrop = CurrentMap().Picked();
    float part = isFailed ? float(section) / float(CurrentMap().GetAllSectionData().size()) : 1;
    auto& reward = levels.LevelDataToLoad();
    data.keys = ToInt(part * float(reward.keys)) + sectionKeys;
    data.energy = isFailed ? 0 : Runtime::GameSettings().data.energyCampaignVictoryReward;
    AddExtraLoot(data, reward, part);
    data.coins = CoinsFor(part, data.coins);
    if (isQuit) data.coins = data.keys = data.energy = 0;

    AddOffers(data, debugForeverRevive);
    data.isFreeRevive = !state.miscData.firstReviveDone;
    data.currentChapter = WrappingSum(level, 1);
    data.stageReached = section + 1;
    data.isNewBest = levels.CurrentMaxSection(level, section) > bestBefore;
    return data;
}

static bool IsDeathSeen(const Ref<Combat>& fallen) {
    auto* enemy = dynamic_cast<Enemy*>(fallen.Get());
    return !enemy || enemy->dieFxComplete;
}

/// Shows the result after the last death animation.
Routine DefaultLevelCompleteView::ShowResult(LevelCompleteData data) {
    auto enemies = CurrentMap().GetEnemies(BattleSide::Enemy());
    std::vector<Ref<Combat>> fallen(enemies.begin(), enemies.end());
    auto isSeen = [&] {
        if (data.isWin) return std::ranges::all_of(fallen, IsDeathSeen);
        return CurrentMap().Player()->Owner().Find<PlayerAnimation>()->DieFxComplete();
    };
    if (!data.isWin)
        for (auto* enemy : CurrentMap().GetAllEnemies()) enemy->Enable(false);
    for (float waited = 0; waited < 4 && !isSeen(); waited += 0.1f) co_await Seconds(0.1);
    ShowLevelCompletePopup(data);
}

int DefaultLevelCompleteView::CoinsFor(float part, int ofLootBoxes) {
    int coins = Runtime::LevelSettingsProvider().Current().LevelDataToLoad().CoinsFor(part) + ofLootBoxes;
    return RoundToInt(float(std::max(1, coins)) * Runtime::OnBattle().LevelCompleteController->CoinsDropMul);
}

int DefaultLevelCompleteView::PlainLootFactor() {
    return ABProviderModule::GetX2AdvertisementEnabled() ? 1 : 2;
}

/// Shows the amounts that the player gets without an ad.
void DefaultLevelCompleteView::ShowLevelCompletePopup(const LevelCompleteData& data) {
    GameSceneManager::ShowLevelCompletePopup(WithLootTimes(PlainLootFactor(), data),
                                             [this, data](AfterLevelCompleteAction choice) { OnChoice(choice, data); });
}

static void ReportEarned(CurrencyEarnedSources source, const LevelCompleteData& data) {
    RewardStatData earned;
    earned.CoinsCount = data.coins;
    earned.KeysCount = data.keys;
    if (auto& stats = GameServices::Instance().statModule) stats->ReportCurrencyEarned(NameOf(source), earned);
}

void DefaultLevelCompleteView::OnChoice(AfterLevelCompleteAction choice, LevelCompleteData data) {
    if (!open) return;
    if (choice == AfterLevelCompleteAction::revive) return Revive(data.isFreeRevive);
    if (choice == AfterLevelCompleteAction::adRevive) return ReviveForAd();
    if (choice == AfterLevelCompleteAction::skipRevive) {
        data.isAllowRevive = false;
        return ShowLevelCompletePopup(data);
    }
    bool isX2 = ABProviderModule::GetX2AdvertisementEnabled() && choice == AfterLevelCompleteAction::collectX2;
    ReportEarned(CurrencyEarnedSources::lvl_complete, data);
    if (isX2) ReportEarned(CurrencyEarnedSources::lvl_complete_x2, data);
    GameServices::Instance().levelLifecycle->X2Done = isX2;
    CompleteLevel(WithLootTimes(isX2 ? 2 : PlainLootFactor(), data));
}

void DefaultLevelCompleteView::Revive(bool isFree) {
    GrantStep step;
    open.reset();
    BattleReward::ForgetKept();
    if (isFree) {
        Runtime::PlayerState().miscData.firstReviveDone = true;
    } else {
        int price = Runtime::GameSettings().data.revivePrice;
        GameServices::Instance().currencyModule->Receive(CurrencyType::Hard, -float(price));
        GameServices::Instance().statModule->ReportCurrencySpent(NameOf(CurrencySpentTargets::revive), 0, price, 0, 0);
    }
    Runtime::EventService().Battle.ReviveGem.Publish();
    Runtime::OnBattle().LevelCompleteController->DoRevivePlayer();
}

void DefaultLevelCompleteView::ReviveForAd() {
    GrantStep step;
    open.reset();
    BattleReward::ForgetKept();
    Runtime::EventService().Battle.ReviveAd.Publish();
    Runtime::OnBattle().LevelCompleteController->DoRevivePlayer();
}

void DefaultLevelCompleteView::CompleteLevel(const LevelCompleteData& data) {
    open.reset();
    GrantStep step;  // saves at the end of this function, before the menu is loaded
    // Who gives up gets no keys, so his sections can still give them later.
    BattleReward::Grant(BattleReward::From(data, data.isQuit ? std::vector<SectionRewardInfo>() : cleaned));
    Runtime::OnBattle().LevelCompleteController->FinalLevelComplete(data);
    if (data.isWin) Runtime::LevelSettingsProvider().Current().LevelComplete();
    SceneChanger::Instance()->ChangeToMain([data] {
        if (auto* menu = Engine::Scenes().FindFirst<MainSceneController>()) menu->AfterLevelComplete(data);
    });
}
