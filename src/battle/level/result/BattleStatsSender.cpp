/*
 * Turns battle events into analytics reports. The constructor subscribes the handlers, and each of
 * them joins the event's data with what LevelLifecycle knows about the attempt. LevelLifecycle
 * listens to several of the same events and has to handle them first: it makes the attempt key at
 * level load, completes the section record at section end, and remembers the map at level end.
 */
#include "battle/level/result/BattleStatsSender.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "minigame/MinigamesModule.h"
#include "online/analytics/StatModule.h"
#include "settings/catalogue/Ability.h"
#include "state/currencies/CommonRewardModel.h"

BattleStatsSender::BattleStatsSender(LevelLifecycle& lifecycle, std::shared_ptr<StatModule> statModule)
    : lifecycle(&lifecycle), statModule(std::move(statModule)) {
    auto& battle = Runtime::EventService().Battle;
    subscriptions += battle.PlayerDie.Subscribe([this](auto&) { OnPlayerDie(); });
    subscriptions += battle.LevelSuccess.Subscribe([this](auto& data) { SendLevelEnd(data); });
    subscriptions += battle.LevelFailed.Subscribe([this](auto& data) { SendLevelEnd(data); });
    subscriptions += battle.LevelLoaded.Subscribe([this] { OnLevelStart(); });
    subscriptions += battle.SectionChanged.Subscribe([this](auto& section) { SendSectionStarted(section); });
    subscriptions +=
        battle.SectionEnded.Subscribe([this](auto result, auto& section) { SendSectionEnded(result, section); });
    subscriptions +=
        battle.ChoiceAbilitySelected.Subscribe([this](auto& choice) { SendChoiceAbilitySelected(choice); });
    subscriptions += battle.LuckySpin.Subscribe([this](auto& reward, bool isAd) { SendLuckySpin(reward, isAd); });
}

static int SectionsCount() {
    return int(CurrentMap().GetAllSectionData().size());
}

void BattleStatsSender::OnLevelStart() {
    if (BattleStateSaveModule::IsResuming()) return;  // a resumed battle was counted when it began
    // A reference into the stored statistics, so the new attempt count and the reset duration are
    // kept there.
    auto& level = lifecycle->CurrentLevelStatData();
    CountUp(level.attemptCount);
    level.attemptDurationSec = 0;
    statModule->ReportLevelStart(lifecycle->CurrentStatLevelIndex(), level.attemptCount, lifecycle->AttemptKey,
                                 SectionsCount(), lifecycle->IsHardMode());
}

void BattleStatsSender::SendSectionStarted(const SectionData& section) {
    auto& run = *lifecycle;
    // When resuming with CurrentSectionStatIndex 3, the starts of sections 0 to 3 are skipped and
    // section 4 is the first to be reported.
    if (BattleStateSaveModule::IsResuming() && run.CurrentSectionStatIndex >= section.idx) return;
    auto& current = run.CurrentSectionData();
    statModule->ReportSectionStart(run.CurrentStatLevelIndex(), run.CurrentStatSectionNum(), SectionsCount(),
                                   int(current.enemies.size()), run.AttemptNumber(), run.AttemptKey, section.name,
                                   current.variantIndex, CurrentMap().Player()->hp.Value(), run.IsHardMode());
}

void BattleStatsSender::SendSectionEnded(SectionResult result, const SectionData& section) {
    auto& run = *lifecycle;
    // The comparison is strict, unlike the one for the start: with index 3, the end of section 3
    // is still reported, because the resumed battle is what finishes it.
    if (BattleStateSaveModule::IsResuming() && section.idx < run.CurrentSectionStatIndex) return;
    // Calling back() on an empty list would be undefined behaviour.
    if (run.SectionStatDataList().empty()) return;
    // The record comes from the lifecycle, but the section number from the event: idx counts from
    // 0, so idx 4 is reported as 5.
    statModule->ReportSectionEnd(run.SectionStatDataList().back(), run.CurrentSectionData().variantIndex,
                                 run.CurrentStatLevelIndex(), section.idx + 1, SectionsCount(), result,
                                 run.AttemptNumber(), run.AttemptKey, run.IsHardMode());
}

void BattleStatsSender::OnPlayerDie() {
    auto& run = *lifecycle;
    auto& sections = run.SectionStatDataList();
    // The last argument is one above DeadCount(), so a count of 0 is reported as death 1.
    statModule->ReportHeroDie(run.CurrentStatLevelIndex(), run.CurrentStatSectionNum(), run.IsHardMode(),
                              sections.empty() ? "" : sections.back().name, run.CurrentSectionData().variantIndex,
                              run.AttemptNumber(), run.AttemptKey, run.RevivesLeft().DeadCount() + 1);
}

void BattleStatsSender::SendLevelEnd(const LevelCompleteData& data) {
    auto& run = *lifecycle;
    // This index was stored when the level loaded. The live one follows the player state, which
    // may be replaced during the battle, and could then point to a different level than the
    // reported start.
    auto& level = run.CurrentLevelStatDatas()[run.CurrentLevelStatIndex];
    // isQuit is tested first, so a battle that was given up is reported as Quit whatever isWin
    // says.
    auto result = data.isQuit ? SectionResult::Quit : data.isWin ? SectionResult::Win : SectionResult::Loose;
    // The two sizes are the sections recorded in this attempt and the sections of the ended map.
    // The second is 0 if the lifecycle has no ended map.
    statModule->ReportLevelEnd(run.CurrentLevelStatIndex, level.attemptCount, run.AttemptKey, run.X2Done, result,
                               run.RevivesLeft().AdRevivesCounter(), run.RevivesLeft().GemRevivesCounter(),
                               int(run.SectionStatDataList().size()), int(run.SectionData().size()),
                               level.attemptDurationSec, run.IsHardMode());
    for (auto& item : data.pickedDrop.gear) statModule->ReportEquipItemGet(*item, "level_drop");
    OrderedMap<GearType, int> receipts;
    // Entries of the same type are added up: 2 and 3 become a single count of 5.
    for (auto [type, count] : data.pickedDrop.receipts) receipts[type] += count;
    statModule->ReportMaterialEarned(receipts, "level_drop");
}

void BattleStatsSender::SendChoiceAbilitySelected(const ChoiceAbilitySelectedData& choice) {
    auto& run = *lifecycle;
    // Fewer than three abilities may be offered. The places left over are reported with an empty
    // id.
    auto offer = [&](std::size_t i) { return i < choice.Variants.size() ? choice.Variants[i]->id : ""; };
    auto& minigames = GameServices::Instance().minigamesModule;
    // Reading the flag also clears it, so one minigame marks one choice and not the ones after it.
    // Without a minigames module the result is false.
    bool isMiniGame = minigames && std::exchange(minigames->IsLastAbilityFromMinigame, false);
    statModule->ReportAbilityChoice(offer(0), offer(1), offer(2), choice.Selected->id, run.AttemptNumber(),
                                    run.AttemptKey, run.CurrentStatSectionNum(), run.CurrentStatLevelIndex(),
                                    run.IsHardMode(), isMiniGame);
}

/// Returns 0 when reading fails, so that the lucky spin is reported even if some numbers are missing.
static int OrZero(const char* name, const std::function<int()>& read) {
    try {
        return read();
    } catch (...) {
        // The name shows in the log which number was missing.
        Log::Caught(name);
    }
    return 0;
}

void BattleStatsSender::SendLuckySpin(const CommonRewardModel& reward, bool isAdvTry) {
    auto& run = *lifecycle;
    // The numbers are read in separate calls, so a failure in one doesn't lose the others.
    int attempt = OrZero("attemptNumber", [&] { return run.AttemptNumber(); });
    int level = OrZero("levelNum", [&] { return run.CurrentStatLevelIndex(); });
    int section = OrZero("sectionNum", [&] { return run.CurrentStatSectionNum(); });
    // A reward may hold no ability, or several. The report has room for the first, and gets an
    // empty text if there is none.
    auto abilities = reward.Abilities();
    statModule->ReportLuckySpin(
        level, section, isAdvTry ? LuckySpinType::for_ad : LuckySpinType::free, reward.SoftAmount, reward.HardAmount,
        reward.KeysAmount, abilities.empty() ? "" : abilities[0], "", 0, attempt, run.AttemptKey, run.IsHardMode());
}
