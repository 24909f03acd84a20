/*
 * Keeps a direction, `ahead`, that follows the hero, and strikes along it when the thing goes off.
 * AimAwayFrom sets it; the search for enemies, the choice of a handle, the strike and the picture
 * all read it, so they agree.
 */
#include "battle/level/steered/AimedByHero.h"

#include <algorithm>

#include "battle/level/map/EnemiesNear.h"
#include "engine/draw/arena/ArenaView.h"

void AimedByHero::OnStart() {
    Needs(aim && fire, "an aim and a fire");
}

void AimedByHero::AimAwayFrom(glm::vec3 hero) {
    const glm::vec3 away = Flat(Owner().Position()) - hero;
    // On the very spot of the thing there is no direction to normalize, so the last one stays.
    if (away != glm::vec3(0)) ahead = Normalized(handles ? -away : away);
}

bool AimedByHero::WouldHit() const {
    return IsEnemyInWay(Flat(Owner().Position()), ahead, length, width);
}

glm::vec3 AimedByHero::Handle() const {
    const glm::vec3 place = Flat(Owner().Position());
    if (!handles) return place;
    const auto aside = [&](const Object* handle) {
        return glm::distance(Flat(handle->Position()), place + ahead * length);
    };
    // With handles, `ahead` points at the hero, so the child nearest to the aim's end is the one
    // on his side.
    return Flat((*std::ranges::min_element(handles->Children(), {}, aside))->Position());
}

bool AimedByHero::IsTouchedBy(glm::vec3 hero) const {
    if (handles) return TouchedChild(*handles, hero).has_value();
    const glm::vec3 place = Flat(Owner().Position()), apart = NearestCovered(hero, place) - place;
    return isFlat ? glm::length(glm::vec2(apart.x, apart.z * slant)) < reach : TouchedByHero::IsTouchedBy(hero);
}

void AimedByHero::GoOff(glm::vec3) {
    Strike(Flat(Owner().Position()), 1, LookAlong(ahead));
    ShakeCamera();
}

void AimedByHero::Play(float) {
    aim->SetRotation(LookAlong(ahead));
    if (way) way->SetActive(IsRested());
    fire->SetActive(since < secondsOfFire);
}
