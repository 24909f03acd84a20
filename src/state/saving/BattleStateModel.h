#pragma once

#include <set>

#include "state/records/BattleStateData.h"

/// Saves the state of the running battle, so that it can be resumed when the game was closed during it.
class BattleStateModel {
public:
    bool HasSave() const;      ///< also false if the saved hero is dead
    bool CanLoadSave() const;  ///< also false if a remote flag forbids resuming

    /// Whether to save when the hero enters this section, counted from 0. Before he has cleared one, there is nothing to
    /// resume; and a save never goes back to an earlier section.
    bool CanSaveAtTheSection(int sectionIndex) const;
    void Save(const BattleStateData& battle);
    void ResetSave();
    void UpdateRevivesLeftData(const RevivesLeftData&);
    /// Adds an ability that the hero has chosen, and notes what has happened on the map by then.
    void AddAbility(const std::string& id, const std::set<std::string>& onMapData);
    void UpdateDropsLeft(std::vector<DropLeftData>);
    /// The drops left in this section; none unless the saved battle is resumed there.
    std::vector<DropLeftData> DropsLeftIn(int sectionIndex) const;
    /// Notes that the hero has picked up gear or receipts in this section, so that a resumed battle doesn't drop them
    /// again.
    void NoteSearched(int sectionIndex);
    bool WasSearched(int sectionIndex) const;

    /// Called when a battle begins. Deletes the save if it belongs to another level or mode. Levels are counted from 1,
    /// as in the statistics.
    void BeginLevel(int levelIndex, bool isHard);
};
