#include "state/RegisterState.h"

#include "engine/world/Types.h"
#include "state/Gear.h"
#include "state/PreviewAttributes.h"
#include "state/ResourceSettings.h"

void RegisterState(Types& types) {
    types.Add<Gear>();
    types.Add<PreviewAttributes>();
    types.Add<ResourceSettings>();
}
