/*
 * Registers the core's components and assets, such as rotators, camera effects, events, pools and
 * the scene changer, in the registry that the caller passes in. A type missing from the list isn't
 * registered by this call.
 */
#include "core/RegisterCore.h"

#include "core/SceneChanger.h"
#include "core/events/GameEvent.h"
#include "core/loading/LoadingListener.h"
#include "core/pools/PoolPreset.h"
#include "core/tools/CameraShakeRig.h"
#include "core/tools/LoopAnimationWithSpeedup.h"
#include "core/tools/TransformRotator.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Types.h"

void RegisterCore(Types& types) {
    types.Add<BurstTransformRotator>();
    types.Add<CameraNoise>();
    types.Add<CameraShakeRig>();
    types.Add<FloatVariable>();
    types.Add<GameEvent>();
    types.Add<GameEventFilter>();
    types.Add<GameEventListener>();
    types.Add<LoadingListener>();
    types.Add<LoopAnimationWithSpeedup>();
    types.Add<PoolPreset>();
    types.Add<SceneChanger>();
    types.Add<TransformRotator>();
}
