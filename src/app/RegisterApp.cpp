#include "app/RegisterApp.h"

#include "app/Initialization.h"
#include "app/SimpleSceneInitServices.h"
#include "app/StaticDisposer.h"
#include "engine/world/Types.h"

void RegisterApp(Types& types) {
    types.Add<Initialization>();
    types.Add<SimpleSceneInitServices>();
    types.Add<SODisposer>();
}
