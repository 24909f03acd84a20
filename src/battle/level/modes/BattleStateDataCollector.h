#pragma once

#include "battle/actors/drops/IAnyDrop.h"
#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"
#include "settings/catalogue/Ability.h"
#include "state/saving/BattleStateModel.h"

/// Saves the current battle as soon as a section is clean, with the drops that still lie there, and deletes the save
/// when the battle ends. So a section pays once, however often the game is closed in it. One for each battle.
class BattleStateDataCollector {
public:
    BattleStateDataCollector();

private:
    /// A drop of a clean section that the hero doesn't have yet.
    struct PendingDrop {
        DropLeftData left;
        Ref<IAnyDrop> drop;
        std::optional<AbilityType> wheel;  ///< the kind of wheel that it opens; it is pending until that wheel stops
    };
    void OnSectionClean(int index);
    void FollowCleanSection();
    void OnWheelStopped(AbilityType wheel);
    std::vector<DropLeftData> DropsLeft() const;
    void OnFind();
    void OnSectionChanged(int index);
    void Save(int clearedSection);

    BattleStateModel model;
    std::vector<PendingDrop> pendingDrops;
    std::size_t heldAbilities = 0;
    int cleanSection = -1;  // the section where the hero is, once it is clean
    bool isListed = false;
    Disposables disposables;
};
