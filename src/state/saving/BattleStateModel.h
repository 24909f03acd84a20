#pragma once

#include "state/records/BattleStateData.h"

/// Saves the state of the running battle, so that it can be resumed when the game was closed during it.
class BattleStateModel {
public:
    bool HasSave() const;      ///< false for a save outside the sections or of a dead hero
    bool CanLoadSave() const;  ///< also false when the game's flags forbid resuming

    /// Whether to save when the hero enters this section, counted from 0. A save never goes back to an earlier section,
    /// and the very first battle isn't saved.
    bool CanSaveAtTheSection(int sectionIndex) const;
    void Save(const BattleStateData& battle);
    void ResetSave();
    void UpdateRevivesLeftData(const RevivesLeftData&);
    void AddAbility(const std::string& id);
    void UpdateDropsLeft(std::vector<DropLeftData>);
    /// The drops left in this section, when the saved battle is resumed there.
    std::vector<DropLeftData> DropsLeftIn(int sectionIndex) const;
    /// Notes that the hero has picked up gear or receipts here, so that a resumed battle doesn't offer them again.
    void NoteSearched(int sectionIndex);
    bool WasSearched(int sectionIndex) const;

    /// Called when a battle begins. Drops the save of another level or mode; levels count from 1, as in the statistics.
    void BeginLevel(int levelIndex, bool isHard);
};
