#include "battle/level/steered/PushedByHero.h"

#include <algorithm>
#include <limits>

#include "battle/actors/combat/Combat.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/map/EnemiesNear.h"

static constexpr float slowest = 1.5f;  // at which it still hurts
static constexpr float secondsBetweenStrikes = 0.25f;

void PushedByHero::Steer(glm::vec3 hero, float seconds) {
    if (firstPush != glm::vec2(0)) RunByItself();
    Push(hero);
    if (glidesOut > 0) GlideOut(seconds);
    if (!freePlace) Slide(seconds);
    if (ball) Roll(seconds);
    if (arrow) arrow->SetRotation(LookAlong(AimedAtEnemy(Flat(Owner().Position()) - hero)));
    if (call) call->SetActive(glm::length(velocity) < slowest);
    if (untilStrike <= 0 && glm::length(velocity) >= slowest && !hasGlidedOut) StrikeWhoIsInTheWay();
}

void PushedByHero::RunByItself() {
    const glm::vec2 push = std::exchange(firstPush, {});
    velocity = {push.x, 0, push.y};
    runsByItself = true;
    Sound();
}

void PushedByHero::Push(glm::vec3 hero) {
    const glm::vec3 place = Flat(Owner().Position()), touched = NearestOnLine(hero, place - End(), place + End());
    const float apart = glm::distance(touched, NearestCovered(hero, touched));
    if (apart >= Touch()) return;
    EndInvitation();
    const glm::vec3 away = touched == hero ? glm::vec3(0, 0, 1) : Normalized(touched - hero);
    Owner().SetPosition(place + away * (Touch() - apart));
    if (glm::length(velocity) < slowest) Sound();
    velocity = AimedAtEnemy(away) * speed;
    runsByItself = hasGlidedOut = false;
    freePlace.reset();
    hiddenFor = 0;  // it slides at the boss who hides it, and doesn't glide on
    untilStrike = std::min(untilStrike, secondsBetweenStrikes);
}

glm::vec3 PushedByHero::AimedAtEnemy(glm::vec3 away) const {
    const glm::vec3 place = Flat(Owner().Position());
    const auto* enemy = aimsWithin > 0 ? NearestEnemy(place) : nullptr;
    if (!enemy) return away;
    const glm::vec3 way = Normalized(Flat(enemy->Owner().Position()) - place);
    return glm::dot(way, Normalized(away)) > std::cos(glm::radians(aimsWithin)) ? way : away;
}

void PushedByHero::GlideOut(float seconds) {
    constexpr float patience = 0.6f;  // a stone that he pushes at the boss slides past him sooner
    const glm::vec3 place = Flat(Owner().Position());
    hiddenFor = IsHiddenAt(place) ? hiddenFor + seconds : 0;
    if (hiddenFor > patience && (!freePlace || IsHiddenAt(*freePlace))) {
        if (!freePlace) Sound();
        freePlace = FreePlace();
        hasGlidedOut = true;
    }
    if (!freePlace) return;
    velocity = {};
    const glm::vec3 way = *freePlace - place;
    const float step = glidesOut * seconds;
    Owner().SetPosition(glm::length(way) > step ? place + Normalized(way) * step : *freePlace);
    if (glm::length(way) <= step) freePlace.reset();
}

bool PushedByHero::IsHiddenAt(glm::vec3 place) const {
    return std::ranges::any_of(FightingEnemies(), [&](auto* enemy) {
        auto* boss = enemy->Owner().template FindInChildren<SolidBeforeHero>();
        return boss && boss->Hides(place);
    });
}

glm::vec3 PushedByHero::FreePlace() const {
    constexpr float step = 0.6f;
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), place = Flat(Owner().Position());
    glm::vec3 best = place;
    float shortest = std::numeric_limits<float>::max();
    for (float x = -room.x; x <= room.x; x += step)
        for (float z = -room.y; z <= room.y; z += step) {
            const glm::vec3 there = middle + glm::vec3(x, 0, z);
            const float way = glm::distance(there, place) + glm::distance(there, middle + home);
            if (way >= shortest || IsHiddenAt(there)) continue;
            best = there;
            shortest = way;
        }
    return best;
}

void PushedByHero::Slide(float seconds) {
    constexpr float lengthOfChain = 9;
    glm::vec3 place = Flat(Owner().Position());
    const glm::vec3 fromHome = place - home - Flat(Owner().Parent()->Position());
    if (body && pull > 0) body->SetRotation(LookAlong({-fromHome.x, lengthOfChain, 0}));
    const bool waits = glidesOut > 0 && glm::length(velocity) < slowest && IsHiddenAt(place - fromHome);
    if (waits)
        velocity = {};
    else
        velocity -= (fromHome * pull + glm::vec3(0, 0, slope)) * seconds;
    place += velocity * seconds;
    velocity *= std::max(1 - friction * seconds, 0.f);
    const bool rollsBack = slope > 0 && velocity.z < 0;
    if (Rebound(place, velocity) && rollsBack && velocity.z > 0) velocity.z = 0;  // it rests at the foot of its slope
    Owner().SetPosition(place);
}

/// A trunk lies across the section, and only rolls along it.
void PushedByHero::Roll(float seconds) {
    const float way = width > 0 ? velocity.z : std::copysign(glm::length(velocity), velocity.x);
    rolled = std::fmod(rolled + way * seconds * degreesPerUnit, 360.f);
    ball->SetLocalRotation(FromAngles(width > 0 ? glm::vec3(rolled, 0, 0) : glm::vec3(0, rolled, 0)));
}

void PushedByHero::StrikeWhoIsInTheWay() {
    constexpr float pauseByItself = 5;
    for (float along = -width; along <= width; along += Touch()) {
        const glm::vec3 part = Flat(Owner().Position()) + glm::vec3(along, 0, 0);
        if (!IsEnemyNear(part, Touch())) continue;
        untilStrike = runsByItself ? pauseByItself : secondsBetweenStrikes;
        Strike(part, Owner().Local().scale.x);
    }
}
