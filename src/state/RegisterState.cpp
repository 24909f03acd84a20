#include "state/RegisterState.h"

#include "engine/world/Types.h"
#include "settings/catalogue/Gear.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PreviewAttributes.h"

void RegisterState(Types& types) {
    types.Add<Gear>();
    types.Add<PreviewAttributes>();
    types.Add<ResourceSettings>();
}
