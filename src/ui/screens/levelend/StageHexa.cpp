#include "ui/screens/levelend/StageHexa.h"

#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/text/Terms.h"
#include "ui/widgets/counters/AnimationPack.h"

Routine StageHexa::Show(int stage, int chapter, bool isDone) {
    auto& terms = Engine::Terms();
    chapterLabel->SetValue(FillIn(terms.Find("stagerewards.chapter"), {std::to_string(chapter)}));
    wings->SetActive(isDone);
    if (isDone) ScaleTo(*wings, 1, 0.5f).From(glm::vec3(0)).Ease(Ease::OutBack);
    co_await AnimationPack::CountTo(
        0, stage, [this](int reached) { stageLabel->SetValue(std::to_string(reached)); }, 0.5f);
    if (isDone) stageLabel->SetValue(terms.Find("levelend.max"));
    PunchScale(stageLabel->Owner(), glm::vec3(isDone ? 0.3f : 0.1f), 0.5f);
}
