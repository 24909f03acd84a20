#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "battle/level/modes/LevelInfo.h"
#include "engine/flow/Task.h"

class SceneLoading;
struct BattleMapInput;
struct Settings;

/// References to the saved numbers that tell how far the player has come in a game mode.
struct LevelProgress {
    int &current, &lastViewed, &lastWorld;
    int& maxSection;  ///< index of the farthest section that the player has reached, counted over all levels
};

/// The levels of one game mode, and the player's progress in them. The index of a section is counted either within its
/// level, or over all levels: then the first section of level 1 follows the last one of level 0.
class LevelSettings {
public:
    /// `onGoBattle` is called when the battle of one of these levels starts.
    LevelSettings(const Settings&, const std::vector<Level>& levels, std::function<LevelProgress()> progress,
                  std::function<void()> onGoBattle);
    virtual ~LevelSettings() = default;

    /// Converts a level of the balance into a LevelInfo.
    static LevelInfo GetLevelInfoFromRawSettings(const Settings&, const Level&);

    const std::vector<LevelInfo>& Levels() const { return levels; }
    /// For each level, the index of its first section, counted over all levels, and the number of its sections.
    const std::vector<std::pair<int, int>>& SectionCountByLevel() const { return sectionCountByLevel; }
    /// The level whose battle was started last. Empty before the first battle.
    const LevelInfo& LevelDataToLoad() const { return levelDataToLoad; }

    int CurrentLevelIndex() const { return progress().current; }
    virtual void SetCurrentLevelIndex(int index) { Set(progress().current, index); }
    const std::string& CurrentLevelName() const;
    /// The index of the current battle's level. It can differ from CurrentLevelIndex(), because the state of another
    /// device may have been loaded during the battle.
    int PlayedLevelIndex() const;
    int LastViewedLevelIndex() const { return progress().lastViewed; }
    virtual void SetLastViewedLevelIndex(int index) { Set(progress().lastViewed, index); }
    int MaxSection() const { return progress().maxSection; }
    void SetMaxSection(int section) { progress().maxSection = section; }

    /// Convert the index of a section within the played level, or within `level`, to its index counted over all levels.
    int CurrentMaxSectionIndex(int sectionIndexInCurrentWorld) const;
    virtual int CurrentMaxSection(int level, int currentSection) const;
    /// The number of sections that the player has reached in the current level, and the number of all its sections.
    std::pair<int, int> MaxSectionReachedInCurrentLevel() const;

    /// Saves that the player has reached a section of the played level.
    void SaveMaxSection(int currentSectionIndex);
    /// Marks the first section of a level as reached.
    void IncreaseMaxSection(int nextLevelIndex) { Reach(nextLevelIndex, 0); }
    /// Saves that the player has won the played level.
    virtual void LevelComplete();

    /// Starts the battle of the current level.
    Task<std::shared_ptr<SceneLoading>> PlayWorld();
    Task<std::shared_ptr<SceneLoading>> PlayLevel(const std::string& levelName);
    virtual Task<std::shared_ptr<SceneLoading>> PlayLevel(const std::string& levelName, const LevelInfo&);
    /// The objects from which an ordinary battle of this level is set up.
    static BattleMapInput BattleInput(const LevelInfo&);

private:
    void Set(int& saved, int index);
    void Reach(int level, int section);
    bool IsPlayedLevelReached() const;
    std::pair<int, int> SectionsOf(int level) const;  // both are 0 for a level that doesn't exist

    std::vector<LevelInfo> levels;
    std::vector<std::pair<int, int>> sectionCountByLevel;
    std::function<LevelProgress()> progress;
    std::function<void()> onGoBattle;
    LevelInfo levelDataToLoad;
};
