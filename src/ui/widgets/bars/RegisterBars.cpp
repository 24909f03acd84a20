/*
 * Adds the bar components to the registry; DOTSequencer is a plain member, not a component, and
 * needs no entry.
 */
#include "ui/widgets/bars/RegisterBars.h"

#include "engine/world/Types.h"
#include "ui/widgets/bars/PlayerLevelProgress.h"
#include "ui/widgets/bars/ProgressBarBase.h"
#include "ui/widgets/bars/ProgressBarIcon.h"

void RegisterBars(Types& types) {
    types.Add<PlayerLevelProgress>();
    types.Add<ProgressBarBase>();
    types.Add<ProgressBarIcon>();
}
