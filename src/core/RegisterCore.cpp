#include "core/RegisterCore.h"

#include "app/Initialization.h"
#include "app/StaticDisposer.h"
#include "core/SceneChanger.h"
#include "core/events/GameEvent.h"
#include "core/loading/LoadingListener.h"
#include "core/pools/PoolPreset.h"
#include "core/tools/CameraShakeRig.h"
#include "core/tools/FootSteps.h"
#include "core/tools/TransformRotator.h"
#include "core/variables/FloatVariable.h"
#include "engine/world/Types.h"
#include "settings/catalogue/ConstantGameSettings.h"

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
