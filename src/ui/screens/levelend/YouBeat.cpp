#include "ui/screens/levelend/YouBeat.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "state/records/PlayerState.h"
#include "ui/widgets/counters/AnimationPack.h"

constexpr float minPercent = 1, maxPercent = 99;
constexpr int latePercent = 50;  // from here on, the player is told what goes on after the journey

/// The number of sections in the first `count` levels.
static int SectionsOfFirst(const LevelSettings& levels, int count) {
    int sum = 0;
    for (auto& [first, sections] : levels.SectionCountByLevel())
        if (count-- > 0) sum += sections;
    return sum;
}

int YouBeatCalculator::CurrentBeatPercent(int chapter, int stage) {
    auto& modes = Runtime::LevelSettingsProvider();
    auto& state = Runtime::PlayerState();
    int won = 0, all = 0;
    for (auto [mode, worldsWon] :
         {std::pair{GameMode::Default, state.level->last_world}, std::pair{GameMode::Hard, state.hardMode.maxWorld}}) {
        auto& levels = modes.Get(mode);
        int sections = SectionsOfFirst(levels, int(levels.Levels().size()));
        // The best section is the one that the player has reached, so he has won those before it.
        int best = std::max(levels.MaxSection(), SectionsOfFirst(levels, worldsWon));
        if (mode == modes.CurrentGameMode()) best = std::max(best, SectionsOfFirst(levels, chapter - 1) + stage);
        won += std::clamp(best, 0, sections);
        all += sections;
    }
    if (won == all && all > 0) return 100;
    return int(minPercent + (maxPercent - minPercent) * float(won) / float(std::max(all, 1)));
}

void YouBeat::Show(int chapter, int stage, std::function<void()> callback) {
    SmoothAppearenceElement->Show(std::move(callback));
    int percent = YouBeatCalculator::CurrentBeatPercent(chapter, stage);
    auto& term = percent < latePercent ? youBeatLocalizeKey.key : lateKey.key;
    auto set = [this, term](int shown) { YouBeatLabel->SetTerm(term, {std::to_string(shown)}); };
    Run(AnimationPack::CountTo(0, percent, set, SmoothAppearenceElement->Duration() * 1.5f));
}

void YouBeat::ShowWords(const std::string& term, std::function<void()> callback) {
    SmoothAppearenceElement->Show(std::move(callback));
    YouBeatLabel->SetTerm(term);
}

void YouBeat::Dispose() {
    EndRoutines();
    SmoothAppearenceElement->Hide();
    YouBeatLabel->SetValue("");
}
