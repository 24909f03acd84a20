#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// The badge at the end of a battle: the chapter, and the stage that was reached. A finished level gets wings.
class StageHexa : public Component, public IDisposable {
public:
    /// `callback` is called when the stage has been counted up.
    void Show(int stage, int chapter, bool isDone, std::function<void()> callback);
    /// Ends the animation and resets the badge to stage "0" without wings.
    void Dispose() override;

private:
    Routine FillTexts(int stage, int chapter, bool isDone, std::function<void()> callback);
    Routine ShowMax();

    Ref<Text> stageLabel, chapterLabel;
    Ref<Object> wings;
    Term maxLocalizeKey{"levelend.max"};
    Tween growing;

public:
    FIELDS(StageHexa, stageLabel, chapterLabel, wings, maxLocalizeKey)
};
