#include "sound/RegisterSound.h"

#include "engine/world/Types.h"
#include "sound/BattleSounds.h"

void RegisterSound(Types& types) {
    types.Add<BattleSounds>();
}
