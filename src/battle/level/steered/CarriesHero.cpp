/*
 * Carries the hero along a line or a circle, or round and then through the middle. GoOff takes him
 * as `rider`; while there is one, Play calls Ride, which places the mount, its body and the hero
 * from the time since the start. LetOff ends the ride and flips `isAtEnd`, from which PlaceAt
 * knows where the next one begins. `hasHeLeft` keeps it waiting until he has stepped away.
 */
#include "battle/level/steered/CarriesHero.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/EnemiesNear.h"

static constexpr float partOfRound = 2 / 3.f;  // how much of a ride the round takes, if a leap follows

void CarriesHero::OnStart() {
    Needs(body && wind, "a body and the wind");
    home = Flat(Owner().Position());
}

/// Whether enough enemies stand on its track or right beside it, unless fewer are left.
bool CarriesHero::WouldHit() const {
    constexpr float beside = 1;
    const auto enemies = FightingEnemies();
    const glm::vec3 along(way.x, 0, way.y);
    const auto isInWay = [&](Combat* enemy) {
        const glm::vec3 place = Flat(enemy->Owner().Position());
        const float outside = glm::distance(place, home + along) - glm::length(along);
        // `outside` is negative within the circle. If the circle's radius is 12, an enemy 5 from
        // its middle gives -7: with a leap he counts, as everyone inside does, but on a plain
        // round he is 7 away from the track.
        const float away = landing   ? outside
                           : isRound ? std::abs(outside)
                                     : glm::distance(place, NearestOnLine(place, home, home + along));
        return away < reach + beside;
    };
    const auto inWay = std::ranges::count_if(enemies, isInWay);
    // If Crowd() is 3 but two enemies are left, two are enough. With none left the minimum is 0,
    // so `inWay > 0` is needed too.
    return hasHeLeft && inWay > 0 && inWay >= std::min<std::ptrdiff_t>(Crowd(), std::ssize(enemies));
}

glm::vec3 CarriesHero::PlaceAt(float part) const {
    const auto eased = [](float time) { return time * time * (3 - 2 * time); };
    const glm::vec3 along(way.x, 0, way.y);
    if (!isRound) return home + along * eased(isAtEnd ? 1 - part : part);
    const float round = landing ? partOfRound : 1;
    // A leap ends on the far side of the circle, so every second ride starts there, with the
    // offset to the middle reversed.
    const glm::vec3 toMiddle = landing && isAtEnd ? -along : along;
    // The factor runs from -1 over 0 to 1: from the start of the round through the middle to the
    // opposite side. Without a landing `round` is 1, which `part` never exceeds, so nothing is
    // divided by zero.
    if (part > round) return home + along + toMiddle * (2 * eased((part - round) / (1 - round)) - 1);
    return home + along - FromAngles({0, eased(part / round) * 360, 0}) * toMiddle;
}

void CarriesHero::GoOff(glm::vec3) {
    hasHeLeft = false;
    rider = CurrentMap().Player()->Owner().Find<IAbilityEnemy>();
    rider->SetUnbreakable(true);
    if (landing) landing->SetActive(false);
    ShakeCamera();
}

void CarriesHero::Play(float seconds) {
    constexpr float stepOff = 0.6f;
    if (rider) Ride(seconds);
    const glm::vec3 hero = Flat(CurrentMap().Player()->Owner().Position());
    // He must go farther than the touch reaches, so that a small move at its rim doesn't start
    // another ride.
    if (!rider && glm::distance(hero, Flat(Owner().Position())) > reach + stepOff) hasHeLeft = true;
    wind->SetActive(bool(rider));
}

void CarriesHero::Ride(float seconds) {
    constexpr float hopsPerRide = 6, secondsBetweenStrikes = 0.2f, leap = 3;  // times as high as a hop
    const float part = std::min(since / secondsToRide, 1.f);
    const glm::vec3 last = Flat(Owner().Position()), place = PlaceAt(part);
    // The sine is 0 at each sixth of the ride. The round ends at 4/6, so the height doesn't jump
    // when the leaps begin, and the first leap comes down at 5/6, in the middle.
    const float height =
        (landing && part > partOfRound ? leap : 1) * hop * std::abs(std::sin(part * hopsPerRide * glm::pi<float>()));
    Owner().SetPosition(place);
    body->SetLocalPosition({0, height, 0});
    if (place != last) TurnTowards(place - last);
    constexpr float before = 0.2f;  // so that the hero is seen on it, not behind it
    constexpr float end = 0.9f;     // of the ride: from then on, he jumps off
    const float off = std::max(part - end, 0.f) / (1 - end);
    rider->Self().SetPosition(place + glm::vec3(0, (seat + height) * (1 - off * off), -before - letsOffBefore * off));
    StrikeWhoIsNear(place, reach, secondsBetweenStrikes);
    // Also 5/6 of the ride: after 1.25 of 1.5 seconds.
    if (landing && IsMoment(secondsToRide * (1 + partOfRound) / 2, seconds)) Land(place);
    if (part == 1) LetOff();
}

/// It lands in the middle, and also strikes those who stand farther away.
void CarriesHero::Land(glm::vec3 place) {
    constexpr float size = 1.8f;
    Strike(place, size);
    ShakeCamera();
    landing->SetActive(true);
}

void CarriesHero::TurnTowards(glm::vec3 direction) const {
    constexpr float clearlyAside = 0.01f;
    if (!isSeenFromSide) return body->SetRotation(LookAlong(direction));
    // On a way almost straight up or down the picture keeps its side instead of flickering.
    if (std::abs(direction.x) > clearlyAside) body->SetLocalScale({direction.x < 0 ? -1 : 1, 1, 1});
}

void CarriesHero::LetOff() {
    if (!rider) return;
    rider->SetUnbreakable(false);
    rider = nullptr;
    isAtEnd = !isAtEnd;
}

void CarriesHero::InternalOnDeactivate() {
    // If it is switched off during a ride, the hero must not stay unbreakable.
    LetOff();
    TouchedByHero::InternalOnDeactivate();
}
