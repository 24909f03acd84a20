#pragma once

#include "state/records/BattleStateData.h"

/// Saves the state of the running battle, so that it can be resumed when the game was closed during it.
class BattleStateModel {
public:
    bool HasSave() const;      ///< also false if the saved hero is dead
    bool CanLoadSave() const;  ///< also false if a remote flag forbids resuming

    /// Whether to save when the hero enters this section, counted from 0. Before he has cleared one, there is nothing
    /// to resume; and a save never goes back to an earlier section.
    bool CanSaveAtTheSection(int sectionIndex) const;
    void Save(const BattleStateData& battle);
    void ResetSave();
    void UpdateRevivesLeftData(const RevivesLeftData&);
    /// Notes what the player has got for good, also before the battle is first saved: a fast hero may find something
    /// meanwhile. Belongs into the GrantStep that gives it to him.
    void NotePaid(PaidDropData);
    const std::vector<PaidDropData>& PaidDrops() const;

    /// Called when a battle begins. Deletes the save if it belongs to another level or mode. Levels are counted from 1,
    /// as in the statistics.
    void BeginLevel(int levelIndex, bool isHard);
};
