/*
 * Adds the component types of this folder's fighters and effects to `types`; another component
 * needs its own Add() line here.
 */
#include "battle/actors/combat/RegisterCombat.h"

#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/combat/HitEffect.h"
#include "battle/actors/combat/ImpactReceiver.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Types.h"

void RegisterCombat(Types& types) {
    types.Add<AttackLine>();
    types.Add<HitEffect>();
    types.Add<ImpactReceiver>();
}
