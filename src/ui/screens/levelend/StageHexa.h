#pragma once

#include "engine/ui/Text.h"
#include "engine/world/Object.h"

/// The badge of a battle's end: the chapter, and the stage that was reached. A finished level gets wings.
class StageHexa : public Component {
public:
    /// Ends when the stage has been counted up.
    Routine Show(int stage, int chapter, bool isDone);

private:
    Ref<Text> stageLabel, chapterLabel;
    Ref<Object> wings;

public:
    FIELDS(StageHexa, stageLabel, chapterLabel, wings)
};
