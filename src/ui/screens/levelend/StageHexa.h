#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

/// The badge of a battle's end: the chapter, and the stage that was reached. A finished level gets wings.
class StageHexa : public Component, public IDisposable {
public:
    /// `callback` comes when the stage has been counted up.
    void Show(int stage, int chapter, bool isDone, std::function<void()> callback);
    /// Back to no wings and "0"; what was under way ends.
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
