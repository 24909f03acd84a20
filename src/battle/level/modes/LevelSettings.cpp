/*
 * Holds the level table of a game mode and moves the saved progress through it. Progress is
 * fetched through a callback at each access, so a player state that was loaded in the meantime is
 * used at once, and writes go through references into it. PlayWorld and PlayLevel remember the
 * level and open its scene. SaveMaxSection and LevelComplete then advance the progress, but not
 * when IsPlayedLevelReached refuses it.
 */
#include "battle/level/modes/LevelSettings.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/level/modes/DefaultBattleMapPipeline.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "meta/rewards/DefaultLevelCompleteView.h"
#include "settings/schema/GameSettings.h"

// Don't call progress in here: derived classes pass a lambda that reads their own fields, which
// aren't constructed yet.
LevelSettings::LevelSettings(const Settings& settings, const std::vector<Level>& table,
                             std::function<LevelProgress()> progress, std::function<void()> onGoBattle)
    : progress(std::move(progress)), onGoBattle(std::move(onGoBattle)) {
    int first = 0;
    for (auto& level : table) {
        auto& info = levels.emplace_back(GetLevelInfoFromRawSettings(settings, level));
        int count = int(info.sectionMeta.size());
        // Levels with 3, 5 and 4 sections give the pairs (0, 3), (3, 5) and (8, 4).
        sectionCountByLevel.emplace_back(first, count);
        first += count;
    }
}

LevelInfo LevelSettings::GetLevelInfoFromRawSettings(const Settings& settings, const Level& level) {
    LevelInfo info;
    info.name = level.name;
    info.coins = ToInt(level.coins);
    info.keys = ToInt(level.keys);
    info.world = level.world;
    info.meta = level.defaultMeta;
    info.sectionMeta = level.sections;
    // The two lists are searched independently. A name found in neither adds nothing.
    for (auto& addition : level.additionFromFromLootBox) {
        auto box = std::ranges::find(settings.lootBoxes, addition, &LootBoxSettings::name);
        if (box != settings.lootBoxes.end()) info.additionLootBoxes.push_back(*box);
        auto fixed = std::ranges::find(settings.fixedLootBoxes, addition, &FixedLootBoxSettings::root);
        if (fixed != settings.fixedLootBoxes.end()) info.additionFixedLootBoxes.push_back(*fixed);
    }
    return info;
}

void LevelSettings::Set(int& saved, int index) {
    if (index < 0 || index >= int(levels.size())) throw Error(fmt::format("Invalid level index is set: {}", index));
    saved = index;
}

std::pair<int, int> LevelSettings::SectionsOf(int level) const {
    bool isKnown = level >= 0 && level < int(sectionCountByLevel.size());
    return isKnown ? sectionCountByLevel[std::size_t(level)] : std::pair(0, 0);
}

int LevelSettings::PlayedLevelIndex() const {
    // PlayWorld stores the index in the LevelInfo that becomes the map source. Without such an
    // index, the selected level counts as the played one.
    auto* level = Runtime::InBattleNow() ? dynamic_cast<LevelInfo*>(Runtime::OnBattle().MapSource.get()) : nullptr;
    return level && level->index >= 0 ? level->index : CurrentLevelIndex();
}

/// During the battle, the state of another device may have been loaded, where the player hasn't reached this level yet.
/// Then returns false: saving the result would skip the levels between.
bool LevelSettings::IsPlayedLevelReached() const {
    int played = PlayedLevelIndex();
    // With current 2 and lastWorld 3, level 3 may be saved, but level 4 may not.
    return played == CurrentLevelIndex() || played <= progress().lastWorld;
}

int LevelSettings::CurrentMaxSection(int level, int currentSection) const {
    return SectionsOf(level).first + currentSection;
}

int LevelSettings::CurrentMaxSectionIndex(int sectionIndexInCurrentWorld) const {
    auto sections = SectionsOf(PlayedLevelIndex());
    return sections == std::pair(0, 0) ? 0 : sections.first + sectionIndexInCurrentWorld;
}

std::pair<int, int> LevelSettings::MaxSectionReachedInCurrentLevel() const {
    auto [first, count] = SectionsOf(CurrentLevelIndex());
    // For a level with the pair (3, 5) and a MaxSection of 5, this gives 5 - 3 + 1 = 3 of 5. The
    // lower bound, first - 1, makes a level that isn't reached yet give 0.
    return {std::clamp(MaxSection(), first - 1, first + count - 1) - first + 1, count};
}

void LevelSettings::Reach(int level, int section) {
    auto sections = SectionsOf(level);
    // The maximum keeps the farthest section when an earlier level is played again.
    if (sections != std::pair(0, 0)) SetMaxSection(std::max(MaxSection(), sections.first + section));
}

void LevelSettings::SaveMaxSection(int currentSectionIndex) {
    if (IsPlayedLevelReached()) Reach(PlayedLevelIndex(), currentSectionIndex);
}

void LevelSettings::LevelComplete() {
    if (!IsPlayedLevelReached()) return;
    // The played index is read before SetCurrentLevelIndex can change it, and clamped before 1 is
    // added, so an extreme saved value can't overflow. With 10 levels, winning level 9 gives next
    // = 10: nothing more is selected, but lastWorld still rises to 10.
    int played = PlayedLevelIndex(), next = std::clamp(played, -1, int(levels.size())) + 1;
    if (next < int(levels.size()) && played == CurrentLevelIndex()) SetCurrentLevelIndex(next);
    auto& lastWorld = progress().lastWorld;
    lastWorld = std::max(lastWorld, next);
    IncreaseMaxSection(next);
}

// A negative index turns into a huge std::size_t, so it gives the last level too.
const std::string& LevelSettings::CurrentLevelName() const {
    if (levels.empty()) throw Error("there is no level to play");
    // The index may be too high, if the balance had more levels when the player last played.
    return levels[std::min(std::size_t(CurrentLevelIndex()), levels.size() - 1)].name;
}

Task<std::shared_ptr<SceneLoading>> LevelSettings::PlayWorld() {
    auto name = CurrentLevelName();
    // The name was taken from this list, so the search succeeds. The index is set on a copy, which
    // leaves the table unchanged.
    auto level = *std::ranges::find(levels, name, &LevelInfo::name);
    level.index = CurrentLevelIndex();
    // Selects the game mode before the scene change starts.
    onGoBattle();
    return PlayLevel(name, level);
}

Task<std::shared_ptr<SceneLoading>> LevelSettings::PlayLevel(const std::string& levelName) {
    auto level = std::ranges::find(levels, levelName, &LevelInfo::name);
    return PlayLevel(levelName, level == levels.end() ? LevelInfo() : *level);
}

Task<std::shared_ptr<SceneLoading>> LevelSettings::PlayLevel(const std::string& levelName, const LevelInfo& level) {
    levelDataToLoad = level;
    return SceneChanger::Instance()->ChangeToBattleMap(levelName, BattleInput(levelDataToLoad));
}

BattleMapInput LevelSettings::BattleInput(const LevelInfo& level) {
    // The battle gets its own copy of the level, so starting another one later doesn't alter it.
    return {std::make_shared<LevelInfo>(level), std::make_shared<DefaultBattleMapPipeline>(),
            std::make_shared<DefaultLevelCompleteView>()};
}
