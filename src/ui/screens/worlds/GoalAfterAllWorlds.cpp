/*
 * Decides what to suggest once the worlds' rewards are taken, and puts it into words.
 * FindGoalAfterAllWorlds works through the goals in order and asks HeroWhoCanGrow only when no
 * prizes wait in the hero run. NameOfGoalAfterAllWorlds then fills that hero's name into the
 * goal's text.
 */
#include "ui/screens/worlds/GoalAfterAllWorlds.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "meta/events/GameEventsModule.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "state/records/PlayerState.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"

/// Whether a hero run is open in which the player hasn't taken all prizes yet.
static bool HasHeroRunPrizes() {
    auto& run = GameServices::HeroRun();
    // An empty list of rewards counts as all claimed.
    return run.IsEventActive.Value() && run.IsTurnedOn() &&
           !std::ranges::all_of(run.RewardsModule->Rewards(), &HeroRunRewardModel::IsClaimed);
}

GoalAfterAllWorlds FindGoalAfterAllWorlds() {
    auto& state = Runtime::PlayerState();
    auto& hard = state.hardMode;
    auto isWon = [](GameMode mode, int worldsWon) {
        // With ten worlds, 10 counts as won and 9 doesn't.
        return worldsWon >= int(Runtime::LevelSettingsProvider().Get(mode).Levels().size());
    };
    bool allHard = isWon(GameMode::Hard, hard.maxWorld);
    // The boss is the one of the mode being played.
    bool lacksBoss = hard.active ? !allHard : !isWon(GameMode::Default, state.level->last_world);
    if (lacksBoss) return GoalAfterAllWorlds::BeatTheBoss;
    // If hard mode is active here, it has been won, or the line above would have returned.
    if (!hard.active && !allHard) return GoalAfterAllWorlds::HardWorlds;
    // The hero run is also the answer when no hero can grow.
    return HasHeroRunPrizes() || HeroWhoCanGrow().empty() ? GoalAfterAllWorlds::HeroRun
                                                          : GoalAfterAllWorlds::StrongerHero;
}

std::string NameOfGoalAfterAllWorlds() {
    // In the order of the enum, whose value is the index.
    constexpr const char* terms[] = {"worldmap.goal.boss", "worldmap.goal.hard", "worldmap.goal.run",
                                     "worldmap.goal.hero"};
    return FillIn(Engine::Terms().Find(terms[int(FindGoalAfterAllWorlds())]),
                  {HeroLocalizeFormatter::GetHeroName(HeroWhoCanGrow())});
}

std::string HeroWhoCanGrow() {
    std::string cheapest;
    int lowestPrice = 0;
    for (auto& name : Runtime::GameSettings().allowedCharacters()) {
        auto hero = PlayerSettings::GetCharacterRuntimeSettings(name);
        auto rank = hero.CanUpgradeRating();
        const bool hasLevel = hero.Level() < hero.MaxLevel();
        const bool hasRank = rank == CanUpgradeRatingResult::Success || rank == CanUpgradeRatingResult::NotEnoughSoft;
        if (!Runtime::PlayerSettings().IsCharacterOpened(name) || (!hasLevel && !hasRank)) continue;
        // A hero with both ways open is judged by his level.
        const int price = hasLevel ? hero.ExpToNextLevel() : hero.ExpToNextRating();
        // The first hero is taken at any price. Of equal prices the earlier one stays: 50, 30, 30
        // picks the second hero.
        if (cheapest.empty() || price < lowestPrice) cheapest = name, lowestPrice = price;
    }
    return cheapest;
}
