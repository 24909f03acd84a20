#pragma once

#include "battle/actors/drops/IAnyDrop.h"
#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"
#include "settings/catalogue/Ability.h"
#include "state/saving/BattleStateModel.h"

/// Saves the battle that is on: each section as soon as it is clean, with what still lies there, and drops what it
/// saved when the battle ends. So a section pays once, however often the game is closed in it. One for each battle.
class BattleStateDataCollector {
public:
    BattleStateDataCollector();

private:
    /// Something that a clean section still has for the hero.
    struct Coming {
        DropLeftData left;
        Ref<IAnyDrop> drop;
        std::optional<AbilityType> wheel;  ///< it opens one, and is only his when that has stopped
    };
    void OnSectionClean(int index);
    void FollowCleanSection();
    void OnWheelStopped(AbilityType wheel);
    std::vector<DropLeftData> DropsLeft() const;
    void OnFind();
    void OnSectionChanged(int index);
    void Save(int clearedSection);

    BattleStateModel model;
    std::vector<Coming> coming;
    std::size_t heldAbilities = 0;
    int cleanSection = -1;  // where the hero is, once it is clean
    bool isListed = false;
    Disposables disposables;
};
