/*
 * Counts the stage up on the badge while the wings of a finished level grow. Show() resets the
 * badge first, so calling it again restarts the animation from zero.
 */
#include "ui/screens/levelend/StageHexa.h"

#include "engine/flow/Moves.h"
#include "engine/flow/SkipFrames.h"
#include "meta/rewards/goals/StageRewardFormatter.h"
#include "ui/widgets/counters/AnimationPack.h"

void StageHexa::Show(int stage, int chapter, bool isDone, std::function<void()> callback) {
    Dispose();
    Run(FillTexts(stage, chapter, isDone, std::move(callback)));
}

void StageHexa::Dispose() {
    EndRoutines();
    // A tween still running would enlarge the wings again after the reset.
    growing.Kill();
    if (!wings || !stageLabel) return;  // the badge's parts may already be destroyed
    wings->SetActive(false);
    wings->SetLocalScale(glm::vec3(0));
    stageLabel->SetValue("0");
}

Routine StageHexa::FillTexts(int stage, int chapter, bool isDone, std::function<void()> callback) {
    constexpr float seconds = 0.5f;
    chapterLabel->SetValue(StageRewardFormatter::Chapter(chapter));
    wings->SetActive(isDone);
    // Starts from the scale 0 that Dispose() has set, and takes as long as the counting.
    if (isDone) growing = ScaleTo(*wings, 1, seconds).Ease(Ease::Linear);
    co_await AnimationPack::CountTo(
        0, stage, [this](int reached) { stageLabel->SetValue(std::to_string(reached)); }, seconds);
    // Started on its own rather than awaited, so the callback doesn't wait for it.
    if (isDone) Run(ShowMax());
    if (callback) callback();
}

Routine StageHexa::ShowMax() {
    // Leaves the final number visible for a few frames before the text replaces it.
    co_await SkipFrames(5);
    stageLabel->SetTerm(maxLocalizeKey.key);
    PunchScale(stageLabel->Owner(), glm::vec3(0.1f), 0.5f);
}
