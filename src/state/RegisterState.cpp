/*
 * Adds PreviewAttributes and ResourceSettings to the given registry of types.
 */
#include "state/RegisterState.h"

#include "engine/world/Types.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PreviewAttributes.h"

void RegisterState(Types& types) {
    types.Add<PreviewAttributes>();
    types.Add<ResourceSettings>();
}
