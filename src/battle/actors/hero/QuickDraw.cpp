/*
 * Gives the attack extra reload time in each frame in which the hero steers. With a factor of 2, a
 * frame of 0.02 seconds adds another 0.02.
 */
#include "battle/actors/hero/QuickDraw.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "engine/base/Time.h"

void QuickDraw::OnStart() {
    attack = Owner().Find<PlayerAttack>();
    movement = Owner().Find<PlayerMovement>();
}

void QuickDraw::OnFrame() {
    if (attack && movement && movement->Direction() != glm::vec3(0))
        attack->Reload((factor - 1) * Engine::Time().Delta());
}
