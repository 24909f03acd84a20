#pragma once

#include "engine/base/Disposable.h"
#include "engine/flow/Routine.h"
#include "state/saving/BattleStateModel.h"

/// Saves the current battle each time the hero enters a section, and deletes the save when the battle ends. Each battle
/// has its own collector.
class BattleStateDataCollector : public RoutineOwner {
public:
    BattleStateDataCollector();
    std::string Describe() const override { return "saving the battle"; }

private:
    void ForgetBattle();
    Routine OnSectionChanged(int index);
    void Save(int clearedSection);

    BattleStateModel model;
    double lastChoice = -1;  // when he chose an ability on a wheel, in game time
    Disposables disposables;
};
