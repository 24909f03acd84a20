/*
 * Turns `ahead` away from the hero, and uses this one direction to look for enemies, to strike and
 * to draw the aim.
 */
#include "battle/level/steered/AimsAwayFromHero.h"

#include "battle/level/map/EnemiesNear.h"

void AimsAwayFromHero::OnStart() {
    Needs(aim && way && fire, "an aim, a way and a fire");
}

void AimsAwayFromHero::AimAwayFrom(glm::vec3 hero) {
    const glm::vec3 away = Flat(Owner().Position()) - hero;
    // If the hero stands exactly on the thing, the last direction stays, at first along z.
    if (away != glm::vec3(0)) ahead = Normalized(away);
}

bool AimsAwayFromHero::WouldHit() const {
    return IsEnemyInWay(Flat(Owner().Position()), ahead, length, width);
}

void AimsAwayFromHero::GoOff(glm::vec3) {
    Strike(Flat(Owner().Position()), 1, LookAlong(ahead));
    ShakeCamera();
}

void AimsAwayFromHero::Play(float) {
    aim->SetRotation(LookAlong(ahead));
    way->SetActive(IsRested());
    fire->SetActive(since < secondsOfFire);
}
