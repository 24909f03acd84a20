#include "ui/hud/coins/EarnedCoins.h"

#include <algorithm>

#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "meta/rewards/DefaultLevelCompleteView.h"
#include "ui/widgets/counters/ResourceSlot.h"

void EarnedCoins::OnCreate() {
    Owner().Find<ResourceSlot>()->variable = earned;
    auto& battle = BattleEvents();
    disposables += battle.SectionClean.Subscribe([this](auto& section) { Run(CountWhenTheyArrive(section.idx + 1)); });
    // Also counts when a battle is resumed.
    disposables += battle.SectionChanged.Subscribe([this](auto& section) { Count(section.idx); });
}

Routine EarnedCoins::CountWhenTheyArrive(int sectionsWon) {
    co_await Seconds(1);  // for so long the last enemy's coins lie on the ground
    Count(sectionsWon);
}

void EarnedCoins::Count(int sectionsWon) {
    if (sectionsWon == 0) return;
    int coins = DefaultLevelCompleteView::CoinsFor(float(sectionsWon) / float(CurrentMap().GetAllSectionData().size()));
    earned->SetValue(std::max(earned->Value(), float(coins * DefaultLevelCompleteView::PlainLootFactor())));
}
