#include "debug/RegisterDebug.h"

#include "debug/ApplyAbilityByPress.h"
#include "debug/Gallery.h"
#include "engine/world/Types.h"

void RegisterDebug(Types& types) {
    types.Add<ApplyAbilityByPress>();
    types.Add<Gallery>();
}
