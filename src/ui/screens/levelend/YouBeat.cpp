/*
 * Turns the chapter and stage reached into a percentage and counts a label up to it while the
 * widget appears.
 */
#include "ui/screens/levelend/YouBeat.h"

#include <algorithm>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "ui/widgets/counters/AnimationPack.h"

constexpr float minPercent = 1, maxPercent = 99;

static float PartOf(int value, std::size_t all) {
    // Without a whole the part is 0, which avoids a division by zero. Stage 60 of 50 counts as 1.
    return all == 0 ? 0 : std::clamp(float(value) / float(all), 0.f, 1.f);
}

int YouBeatCalculator::CurrentBeatPercent(int chapter, int stage) {
    auto& levels = Runtime::LevelSettingsProvider().Current().Levels();
    bool isKnown = chapter >= 0 && chapter < int(levels.size());
    std::size_t sections = isKnown ? levels[std::size_t(chapter)].sectionMeta.size() : 50;
    // Chapter 3 of 10 and stage 25 of 50 give 0.3 - 0.1 + 0.05 = 0.25, thus 1 + 98 * 0.25 = 25.5,
    // shown as 25.
    float part = PartOf(chapter, levels.size()) - 0.1f + PartOf(stage, sections) / 10;
    return int(minPercent + (maxPercent - minPercent) * std::clamp(part, 0.f, 1.f));
}

void YouBeat::Show(int chapter, int stage, std::function<void()> callback) {
    SmoothAppearenceElement->Show(std::move(callback));
    auto set = [this](int shown) { YouBeatLabel->SetTerm(youBeatLocalizeKey.key, {std::to_string(shown)}); };
    Run(AnimationPack::CountTo(0, YouBeatCalculator::CurrentBeatPercent(chapter, stage), set,
                               SmoothAppearenceElement->Duration() * 1.5f));
}

void YouBeat::Dispose() {
    // Ends the counting first, which would otherwise write into the emptied label.
    EndRoutines();
    SmoothAppearenceElement->Hide();
    YouBeatLabel->SetValue("");
}
