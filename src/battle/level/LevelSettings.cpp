/*
 * Keeps the list of levels and numbers their sections in one sequence across all levels, so that a
 * single saved number tells how far the player has come. The constructor builds the table of first
 * section and count per level, and SectionsOf() answers from it for the other methods. Progress
 * goes through Reach(), which turns a level and a section in it into the running number and never
 * lowers the saved one.
 */
#include "battle/level/LevelSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"

LevelSettings::LevelSettings(const Settings& settings, const std::vector<Level>& table,
                             std::function<LevelProgress()> progress)
    : progress(std::move(progress)) {
    // Levels with 10, 5 and 8 sections get the pairs (0, 10), (10, 5) and (15, 8).
    int first = 0;
    for (auto& level : table) {
        auto& info = levels.emplace_back(settings, level);
        int count = int(info.sectionMeta.size());
        sectionCountByLevel.emplace_back(first, count);
        first += count;
    }
}

void LevelSettings::Set(int& saved, int index) {
    if (index < 0 || index >= int(levels.size())) throw Error(fmt::format("Invalid level index is set: {}", index));
    saved = index;
}

std::pair<int, int> LevelSettings::SectionsOf(int level) const {
    // An unknown level gives (0, 0), which callers take as "no such level".
    bool isKnown = level >= 0 && level < int(sectionCountByLevel.size());
    return isKnown ? sectionCountByLevel[std::size_t(level)] : std::pair(0, 0);
}

int LevelSettings::CurrentMaxSection(int level, int currentSection) const {
    return SectionsOf(level).first + currentSection;
}

int LevelSettings::CurrentMaxSectionIndex(int sectionIndexInCurrentWorld) const {
    auto sections = SectionsOf(CurrentLevelIndex());
    return sections == std::pair(0, 0) ? 0 : sections.first + sectionIndexInCurrentWorld;
}

std::pair<int, int> LevelSettings::MaxSectionReachedInCurrentLevel() const {
    auto [first, count] = SectionsOf(CurrentLevelIndex());
    // The saved number counts from 0, hence the + 1: with first 10, count 5 and a saved 12, the
    // result is 3 of 5. The clamp gives 0 for a level not reached yet and the full count for one
    // already passed.
    return {std::clamp(MaxSection() - first + 1, 0, count), count};
}

void LevelSettings::Reach(int level, int section) {
    auto sections = SectionsOf(level);
    if (sections != std::pair(0, 0)) SetMaxSection(std::max(MaxSection(), sections.first + section));
}

void LevelSettings::SaveMaxSection(int currentSectionIndex) {
    Reach(CurrentLevelIndex(), currentSectionIndex);
}

void LevelSettings::LevelComplete() {
    int next = CurrentLevelIndex() + 1;
    // After the last level the current index stays, while lastWorld still rises to the number of
    // levels. Reach() then does nothing, as SectionsOf() doesn't know that level.
    if (next < int(levels.size())) SetCurrentLevelIndex(next);
    auto& lastWorld = progress().lastWorld;
    lastWorld = std::max(lastWorld, next);
    Reach(next, 0);
}
