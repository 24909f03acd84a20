#pragma once

#include "state/records/BattleStateData.h"

/// Remembers the battle that is being fought, so that it can be taken up again when the game was closed in it.
class BattleStateModel {
public:
    bool HasSave() const;      ///< one outside the sections, or of a hero without health, doesn't count
    bool CanLoadSave() const;  ///< and the game's makers allow it

    /// The hero has entered this section, from 0. A save never goes back, and the first battle of all has none.
    bool CanSaveAtTheSection(int sectionIndex) const;
    void Save(const BattleStateData& battle);
    void ResetSave();
    void UpdateRevivesLeftData(const RevivesLeftData&);
    void AddAbility(const std::string& id);
    void UpdateDropsLeft(std::vector<DropLeftData>);
    /// Of this section, when the saved battle goes on there.
    std::vector<DropLeftData> DropsLeftIn(int sectionIndex) const;
    /// What he found in a section that he left unfinished isn't there a second time.
    void NoteSearched(int sectionIndex);
    bool WasSearched(int sectionIndex) const;

    /// A battle begins, at the level that its statistics count from 1. What was saved in another level doesn't fit.
    void BeginLevel(int levelIndex);
};
