#include "battle/actors/combat/RegisterCombat.h"

#include "battle/actors/combat/HitEffect.h"
#include "battle/actors/combat/ImpactReceiver.h"
#include "engine/world/Types.h"

void RegisterCombat(Types& types) {
    types.Add<HitEffect>();
    types.Add<ImpactReceiver>();
}
