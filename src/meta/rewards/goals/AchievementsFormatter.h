/*
 * Builds the keys of achievement texts from the sequence, the stage and the part, and looks them
 * up in the current language or in English.
 */
#pragma once

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/text/Terms.h"

/// Texts for a stage in a sequence of achievements. The first stage is 0.
struct AchievementsFormatter {
    // For the id "kills", stage 0 and "title" this gives "achievement.kills0.title", with nothing
    // between id and stage.
    static std::string TermOf(const std::string& id, int stage, std::string_view part) {
        return fmt::format("achievement.{}{}.{}", id, stage, part);
    }
    static std::string Title(const std::string& id, int stage) {
        return Engine::Terms().Find(TermOf(id, stage, "title"));
    }
    static std::string EnglishTitle(const std::string& id, int stage) {
        return Engine::Terms().FindIn("English", TermOf(id, stage, "title"));
    }
    static std::string Description(const std::string& id, int stage, const std::string& targetValue) {
        return FillIn(Engine::Terms().Find(TermOf(id, stage, "description")), {targetValue});
    }
};
