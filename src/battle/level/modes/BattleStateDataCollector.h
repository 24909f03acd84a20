#pragma once

#include "battle/actors/drops/IAnyDrop.h"
#include "engine/base/Disposable.h"
#include "engine/world/Ref.h"
#include "settings/catalogue/Ability.h"
#include "state/saving/BattleStateModel.h"

/// Saves the current battle when it begins, and when all enemies of a section are dead, together with the drops that
/// still lie there. Deletes the save when the battle ends. So the player can't get a section's rewards twice by closing
/// the game. Each battle has its own collector.
class BattleStateDataCollector {
public:
    BattleStateDataCollector();

private:
    /// A drop that the hero hasn't taken yet, in a section whose enemies are dead.
    struct PendingDrop {
        DropLeftData left;
        Ref<IAnyDrop> drop;
        /// The type of wheel that the drop opens. Such a drop is pending until the wheel has stopped.
        std::optional<AbilityType> wheel;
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
    int cleanSection = -1;  // index of the current section once its enemies are dead, otherwise -1
    bool isListed = false;
    Disposables disposables;
};
