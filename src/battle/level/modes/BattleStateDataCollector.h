#pragma once

#include "engine/base/Disposable.h"
#include "state/saving/BattleStateModel.h"

/// Saves the battle that is on from section to section, and drops what it saved when that ends. One for each battle.
class BattleStateDataCollector {
public:
    BattleStateDataCollector();

private:
    void OnSectionChanged(int index);

    BattleStateModel model;
    Disposables disposables;
};
