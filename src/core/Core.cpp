/*
 * Registers a group of core assets and components, among them the constant settings and the
 * loading bar, in the registry that the caller passes in.
 */
#include "core/Core.h"

#include "core/ConstantGameSettings.h"
#include "core/FloatVariable.h"
#include "core/GameEvent.h"
#include "core/LoadingProgressBar.h"
#include "core/PoolPreset.h"
#include "engine/world/Types.h"

void RegisterCore(Types& types) {
    types.Add<ConstantGameSettings>();
    types.Add<FloatVariable>();
    types.Add<GameEvent>();
    types.Add<GameEventFilter>();
    types.Add<GameEventListener>();
    types.Add<LoadingProgressBar>();
    types.Add<PoolPreset>();
}
