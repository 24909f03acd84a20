#include "ui/hud/coins/EarnedCoins.h"

#include <algorithm>

#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Number.h"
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
    float part = float(sectionsWon) / float(CurrentMap().GetAllSectionData().size());
    int coins = Runtime::LevelSettingsProvider().Current().LevelDataToLoad().CoinsFor(part);
    int withGear = RoundToInt(float(coins) * Runtime::OnBattle().LevelCompleteController->CoinsDropMul);
    earned->SetValue(std::max(earned->Value(), float(withGear * DefaultLevelCompleteView::PlainLootFactor())));
}
