/*
 * Asks anew in each frame, so the sign follows gained and lost abilities; without a hero it is
 * hidden.
 */
#include "abilities/effects/ShowsWith.h"

#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"

void ShowsWith::OnFrame() {
    auto* hero = HeroOfBattle();
    auto* holder = hero ? hero->Owner().Find<FighterAbilityEnemy>() : nullptr;
    sign->SetActive(holder && holder->Holds(ability->id));
}
