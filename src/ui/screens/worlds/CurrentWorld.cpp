/*
 * Shows the current world with its name, sound and progress. OnStart compares the level viewed
 * last with the current one: if the player has moved on, ChangeFrom swipes from the old world to
 * the new, otherwise Show draws it at once. A replaced player state draws it anew.
 */
#include "ui/screens/worlds/CurrentWorld.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"
#include "ui/screens/worlds/WorldFormatter.h"

static LevelSettings& Levels() {
    return Runtime::LevelSettingsProvider().Current();
}

void CurrentWorld::OnStart() {
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe(
        [this] { Show(Levels().CurrentLevelIndex(), Levels().MaxSectionReachedInCurrentLevel().first); });
    int last = Levels().LastViewedLevelIndex();
    // Last viewed 2 and current 3 gives the swipe; 3 and 3 doesn't. The range check also protects
    // the index in ChangeFrom.
    if (last >= 0 && last < int(Levels().Levels().size()) && last < Levels().CurrentLevelIndex())
        Run(ChangeFrom(last));
    else
        Show(Levels().CurrentLevelIndex(), Levels().MaxSectionReachedInCurrentLevel().first);
}

void CurrentWorld::OnDestroy() {
    if (auto* sounds = SoundsManager::Find()) sounds->UI.StopMenuWorldSound();
}

void CurrentWorld::Show(int index, int reached) {
    auto& all = Levels().Levels();
    if (all.empty()) return;
    // An index past the end shows the last world: with ten levels, 10 becomes 9.
    auto& level = all[std::size_t(std::clamp(index, 0, int(all.size()) - 1))];
    Runtime::SoundsManager().UI.PlayMenuWorldSound(level.world);
    int count = int(level.sectionMeta.size());
    worldName->SetValue(WorldFormatter::GetName(level.world));
    sections->SetValue(fmt::format("{}/{}", reached, count));
    way->SetRange(0, float(count));
    way->SetValue(float(reached));
}

Routine CurrentWorld::ChangeFrom(int lastLevel) {
    Show(lastLevel, int(Levels().Levels()[std::size_t(lastLevel)].sectionMeta.size()));
    // Saved before the first wait, so leaving during the animation doesn't bring it back next
    // time.
    Levels().SetLastViewedLevelIndex(Levels().CurrentLevelIndex());
    co_await RealSeconds(1);
    Runtime::SoundsManager().UI.PlayWorldSwipe();
    co_await ScaleTo(Owner(), {1, 0, 1}, 0.15f);
    // Swapped while the view is squashed flat, so the change isn't seen.
    Show(Levels().CurrentLevelIndex(), 0);
    co_await ScaleTo(Owner(), 1, 0.35f).Ease(Ease::OutBack);
}
