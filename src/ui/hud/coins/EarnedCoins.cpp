#include "ui/hud/coins/EarnedCoins.h"

#include <algorithm>

#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "meta/rewards/DefaultLevelCompleteView.h"
#include "ui/widgets/counters/ResourceSlot.h"

void EarnedCoins::OnCreate() {
    Owner().Find<ResourceSlot>()->variable = earned;
    auto& battle = BattleEvents();
    disposables += battle.SectionClean.Subscribe([this](auto& section) { Run(CountWhenCoinsArrive(section.idx + 1)); });
    // Needed when a battle is resumed: the sections that were cleared earlier don't raise SectionClean again.
    disposables += battle.SectionChanged.Subscribe([this](auto& section) { Count(section.idx); });
}

Routine EarnedCoins::CountWhenCoinsArrive(int sectionsWon) {
    co_await Seconds(1);  // the last enemy's coins lie on the ground for a second before the hero gets them
    Count(sectionsWon);
}

void EarnedCoins::Count(int sectionsWon) {
    if (sectionsWon == 0) return;
    int coins = DefaultLevelCompleteView::CoinsFor(float(sectionsWon) / float(CurrentMap().GetAllSectionData().size()));
    earned->SetValue(std::max(earned->Value(), float(coins * DefaultLevelCompleteView::PlainLootFactor())));
}
