#include "abilities/RegisterAbilities.h"

#include "abilities/AbilityNextGen.h"
#include "engine/world/Types.h"

void RegisterAbilities(Types& types) {
    types.Add<AbilityNextGen>();
}
