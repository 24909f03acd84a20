#include "core/RegisterCore.h"

#include "core/CameraShakeRig.h"
#include "core/ConstantGameSettings.h"
#include "core/FloatVariable.h"
#include "core/FootSteps.h"
#include "core/GameEvent.h"
#include "core/Initialization.h"
#include "core/LoadingListener.h"
#include "core/PoolPreset.h"
#include "core/SceneChanger.h"
#include "core/StaticDisposer.h"
#include "core/TransformRotator.h"
#include "engine/world/Types.h"

void RegisterCore(Types& types) {
    types.Add<CameraNoise>();
    types.Add<CameraShakeRig>();
    types.Add<ConstantGameSettings>();
    types.Add<FloatVariable>();
    types.Add<FootStepsGenerator>();
    types.Add<FootStepsRenderer>();
    types.Add<FootStepsSound>();
    types.Add<GameEvent>();
    types.Add<GameEventFilter>();
    types.Add<GameEventListener>();
    types.Add<Initialization>();
    types.Add<LoadingListener>();
    types.Add<PoolPreset>();
    types.Add<SceneChanger>();
    types.Add<SODisposer>();
    types.Add<TransformRotator>();
    types.Add<BurstTransformRotator>();
}
