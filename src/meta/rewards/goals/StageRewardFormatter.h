/*
 * Looks up the texts that name a chapter or a stage and fills in the numbers. The functions in
 * lower case return the text with its placeholders, and their namesakes in upper case return it
 * filled in.
 */
#pragma once

#include "engine/Engine.h"
#include "engine/text/Terms.h"

/// Texts about the stage that unlocks a reward. The first chapter and the first stage are 1.
struct StageRewardFormatter {
    static std::string conditionShort() { return Engine::Terms().Find("stagerewards.condition.short"); }
    static std::string conditionMiddle() { return Engine::Terms().Find("stagerewards.condition.middle"); }
    static std::string conditionLong() { return Engine::Terms().Find("stagerewards.condition.long"); }
    static std::string chapter() { return Engine::Terms().Find("stagerewards.chapter"); }

    static std::string ConditionShort(int number, int stage) { return Fill(conditionShort(), number, stage); }
    static std::string ConditionMiddle(int number, int stage) { return Fill(conditionMiddle(), number, stage); }
    static std::string ConditionLong(int number, int stage) { return Fill(conditionLong(), number, stage); }
    static std::string Chapter(int number) { return FillIn(chapter(), {std::to_string(number)}); }

private:
    // The chapter always goes first and the stage second: 2 and 7 are passed as "2", "7".
    static std::string Fill(const std::string& text, int number, int stage) {
        return FillIn(text, {std::to_string(number), std::to_string(stage)});
    }
};
