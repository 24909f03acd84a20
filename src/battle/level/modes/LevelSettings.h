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

/// References to the numbers in which a game mode keeps how far the player has come.
struct LevelProgress {
    int &current, &lastViewed, &lastWorld;
    int& maxSection;  ///< counted over all levels of the mode
};

/// The levels of one mode, and the player's way through them. Sections are counted inside of their level, or over all
/// levels one after another: then level 1 starts where level 0 ends.
class LevelSettings {
public:
    /// `onGoBattle` is called when a battle of these levels starts.
    LevelSettings(const Settings&, const std::vector<Level>& levels, std::function<LevelProgress()> progress,
                  std::function<void()> onGoBattle);
    virtual ~LevelSettings() = default;

    /// Turns a level of the balance into one that the game can play.
    static LevelInfo GetLevelInfoFromRawSettings(const Settings&, const Level&);

    const std::vector<LevelInfo>& Levels() const { return levels; }
    /// For each level: the number of its first section, counted over all levels, and how many sections it has.
    const std::vector<std::pair<int, int>>& SectionCountByLevel() const { return sectionCountByLevel; }
    /// The level whose battle was started last; empty before the first.
    const LevelInfo& LevelDataToLoad() const { return levelDataToLoad; }

    int CurrentLevelIndex() const { return progress().current; }
    virtual void SetCurrentLevelIndex(int index) { Set(progress().current, index); }
    const std::string& CurrentLevelName() const;
    /// The level of the current battle. It isn't always CurrentLevelIndex(): the state of another device may have been
    /// loaded during the battle.
    int PlayedLevelIndex() const;
    int LastViewedLevelIndex() const { return progress().lastViewed; }
    virtual void SetLastViewedLevelIndex(int index) { Set(progress().lastViewed, index); }
    int MaxSection() const { return progress().maxSection; }
    void SetMaxSection(int section) { progress().maxSection = section; }

    /// The number of a section, counted over all levels; the section is one of the played level, or of `level`.
    int CurrentMaxSectionIndex(int sectionIndexInCurrentWorld) const;
    virtual int CurrentMaxSection(int level, int currentSection) const;
    /// How many sections of the current level were reached, and how many it has.
    std::pair<int, int> MaxSectionReachedInCurrentLevel() const;

    /// Saves that the battle has reached this section of the played level.
    void SaveMaxSection(int currentSectionIndex);
    /// Counts the first section of a level as reached.
    void IncreaseMaxSection(int nextLevelIndex) { Reach(nextLevelIndex, 0); }
    /// Saves that the played level was won.
    virtual void LevelComplete();

    /// Starts the battle of the current level.
    Task<std::shared_ptr<SceneLoading>> PlayWorld();
    Task<std::shared_ptr<SceneLoading>> PlayLevel(const std::string& levelName);
    virtual Task<std::shared_ptr<SceneLoading>> PlayLevel(const std::string& levelName, const LevelInfo&);
    /// What an ordinary battle of that level is built from.
    static BattleMapInput BattleInput(const LevelInfo&);

private:
    void Set(int& saved, int index);
    void Reach(int level, int section);
    bool IsPlayedLevelReached() const;
    std::pair<int, int> SectionsOf(int level) const;  // zeros for a level that doesn't exist

    std::vector<LevelInfo> levels;
    std::vector<std::pair<int, int>> sectionCountByLevel;
    std::function<LevelProgress()> progress;
    std::function<void()> onGoBattle;
    LevelInfo levelDataToLoad;
};
