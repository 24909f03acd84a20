#pragma once

#include "engine/base/Disposable.h"
#include "state/saving/BattleStateModel.h"

class LevelController;

/// Saves the battle that is on from section to section, and takes one up again that was left halfway. One for each
/// battle.
class BattleStateSaveModule {
public:
    BattleStateSaveModule();

    /// Clears the sections that were cleared before, and brings the hero to the last of them as he was. Returns that
    /// section, or 0 when there is nothing to go on with.
    int Load(const LevelController&);

private:
    void OnSectionChanged(int index);

    BattleStateModel model;
    Disposables disposables;
};
