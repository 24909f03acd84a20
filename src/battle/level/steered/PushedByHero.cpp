/*
 * Moves a heavy thing by a single `velocity`, which a push sets and which chain, slope, friction
 * and the edges of the room then change. Steer handles the push first, then lets the thing either
 * slide or glide back, and looks at its speed last, to decide on the call and the strikes. Places
 * are compared in world space, so `home`, which is local, has the parent's position added wherever
 * it is used.
 */
#include "battle/level/steered/PushedByHero.h"

#include <algorithm>
#include <limits>

#include "battle/actors/combat/Combat.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/map/EnemiesNear.h"

static constexpr float slowest = 1.5f;  // at which it still hurts
static constexpr float secondsBetweenStrikes = 0.25f;
static constexpr float secondsOfThrow = 1.3f;  // until it comes back; enough to cross its room

void PushedByHero::Steer(glm::vec3 hero, float seconds) {
    if (firstPush != glm::vec2(0)) RunByItself();
    Push(hero);
    sincePush += seconds;
    if (comesBack > 0 && sincePush > secondsOfThrow)
        ComeBack(hero, seconds);
    else
        Slide(seconds);
    if (ball) Roll(seconds);
    if (arrow) Point(hero);
    if (call) call->SetActive(glm::length(velocity) < slowest);
    if (untilStrike <= 0 && glm::length(velocity) >= slowest) StrikeWhoIsInTheWay();
}

void PushedByHero::RunByItself() {
    // Emptying `firstPush` makes this happen only once.
    const glm::vec2 push = std::exchange(firstPush, {});
    velocity = {push.x, 0, push.y};
    runsByItself = true;
    sincePush = 0;
    Sound();
}

void PushedByHero::Push(glm::vec3 hero) {
    // A trunk is touched at the point of its axis nearest to the hero; with a `width` of 0 that is
    // its middle.
    const glm::vec3 place = Flat(Owner().Position()), touched = NearestOnLine(hero, place - End(), place + End());
    const float apart = glm::distance(touched, NearestCovered(hero, touched));
    // This stands before the first return, so that `formerHero` is renewed even when nothing is
    // touched. Otherwise the next touch would see a step gathered over many frames.
    const glm::vec3 step = hero - std::exchange(formerHero, hero);
    if (apart >= Touch()) return;
    const glm::vec3 away = touched == hero ? glm::vec3(0, 0, 1) : Normalized(touched - hero);
    if (comesBack > 0 && glm::dot(step, away) <= 0) return;  // it comes past him, or he walks away from it
    EndInvitation();
    // It moves out by the overlap: with a touch of 2 and 1.5 between them, by 0.5.
    Owner().SetPosition(place + away * (Touch() - apart));
    // Asks for the speed before the push replaces it, so that pushing on without a pause doesn't
    // start the sound in each frame.
    if (glm::length(velocity) < slowest) Sound();
    velocity = WayToEnemy(Flat(Owner().Position()), away).value_or(away) * speed;
    runsByItself = false;
    sincePush = 0;
    // Cuts short the long pause after a strike in its own run, so that the hero's push can soon
    // strike.
    untilStrike = std::min(untilStrike, secondsBetweenStrikes);
}

std::optional<glm::vec3> PushedByHero::WayToEnemy(glm::vec3 place, glm::vec3 away) const {
    const auto* enemy = aimsWithin > 0 ? NearestEnemy(place) : nullptr;
    if (!enemy) return {};
    const glm::vec3 way = Normalized(Flat(enemy->Owner().Position()) - place);
    // A smaller cosine means a wider angle: with 30 degrees, a dot product below about 0.87 is not
    // aimed at him.
    if (glm::dot(way, Normalized(away)) < std::cos(glm::radians(aimsWithin))) return {};
    return way;
}

void PushedByHero::Point(glm::vec3 hero) {
    const glm::vec3 place = Flat(Owner().Position()), away = place - hero;
    const auto way = WayToEnemy(place, away);
    arrow->SetRotation(LookAlong(way.value_or(away)));
    // Without aiming, `way` is always empty and the arrow shows the plain direction; with aiming,
    // it shows only when a push would go to an enemy.
    arrow->SetActive(way || aimsWithin == 0);
}

void PushedByHero::ComeBack(glm::vec3 hero, float seconds) {
    // Standing still by this measure, it strikes nobody on its way back, and the call is shown.
    velocity = {};
    const glm::vec3 place = Flat(Owner().Position()), way = RestingPlace(hero) - place;
    const float step = comesBack * seconds;
    // The last step is just the way that is left, so it doesn't overshoot and tremble about its
    // goal.
    Owner().SetPosition(place + (glm::length(way) > step ? Normalized(way) * step : way));
}

glm::vec3 PushedByHero::RestingPlace(glm::vec3 hero) const {
    constexpr float step = 0.6f, wayRound = 20;  // the hero would have to walk round it to push it at the boss
    const glm::vec3 middle = Flat(Owner().Parent()->Position()), place = Flat(Owner().Position());
    glm::vec3 best = place;
    float least = std::numeric_limits<float>::max();
    auto consider = [&](glm::vec3 there) {
        // A place 2 from home and 4 from here costs 2 + 4 / 2 = 4. The second part keeps it from
        // changing its goal for a small gain.
        const float way = glm::distance(there, middle + home) + glm::distance(there, place) / 2;
        if (way >= least) return;  // comes first, since the checks below are slow and run in each frame
        if (IsHiddenAt(there) || glm::distance(there, NearestCovered(hero, there)) < Touch()) return;
        const float cost = WayToEnemy(there, {0, 0, 1}) ? way : way + wayRound;
        if (cost >= least) return;
        best = there;
        least = cost;
    };
    // Home and the present place go first: a low cost from them lets most of the grid end at the
    // first check.
    consider(middle + home);
    consider(place);
    for (float x = -room.x; x <= room.x; x += step)
        for (float z = -room.y; z <= room.y; z += step) consider(middle + glm::vec3(x, 0, z));
    // If no place passes the checks, this is still where it lies, so it doesn't move.
    return best;
}

bool PushedByHero::IsHiddenAt(glm::vec3 place) const {
    const glm::vec3 toEdge{0, 0, Touch() * 0.6f};
    return std::ranges::any_of(FightingEnemies(), [&](auto* enemy) {
        auto* boss = enemy->Owner().template FindInChildren<SolidBeforeHero>();
        return boss && (boss->Hides(place - toEdge) || boss->Hides(place + toEdge));
    });
}

void PushedByHero::Slide(float seconds) {
    constexpr float lengthOfChain = 9;
    glm::vec3 place = Flat(Owner().Position());
    const glm::vec3 fromHome = place - home - Flat(Owner().Parent()->Position());
    // The farther it hangs to the side, the more it leans: its upper end points back to the
    // middle.
    if (body && pull > 0) body->SetRotation(LookAlong({-fromHome.x, lengthOfChain, 0}));
    velocity -= (fromHome * pull + glm::vec3(0, 0, slope)) * seconds;
    place += velocity * seconds;
    // The lower limit keeps a long frame from turning the velocity round.
    velocity *= std::max(1 - friction * seconds, 0.f);
    // Has to be known before Rebound, which may turn `velocity.z` round.
    const bool rollsBack = slope > 0 && velocity.z < 0;
    if (Rebound(place, velocity) && rollsBack && velocity.z > 0) velocity.z = 0;  // it rests at the foot of its slope
    Owner().SetPosition(place);
}

/// A trunk lies across the section, and only rolls along it.
void PushedByHero::Roll(float seconds) {
    const float way = width > 0 ? velocity.z : std::copysign(glm::length(velocity), velocity.x);
    // At 7 units per second and 40 degrees per unit, it turns by 280 degrees in a second.
    rolled = std::fmod(rolled + way * seconds * degreesPerUnit, 360.f);
    ball->SetLocalRotation(FromAngles(width > 0 ? glm::vec3(rolled, 0, 0) : glm::vec3(0, rolled, 0)));
}

void PushedByHero::StrikeWhoIsInTheWay() {
    constexpr float pauseByItself = 5;
    // With a `width` of 4 and a touch of 2, it looks at -4, -2, 0, 2 and 4. Each part strikes for
    // itself, so several may do so in one frame.
    for (float along = -width; along <= width; along += Touch()) {
        const glm::vec3 part = Flat(Owner().Position()) + glm::vec3(along, 0, 0);
        if (!IsEnemyNear(part, Touch())) continue;
        untilStrike = runsByItself ? pauseByItself : secondsBetweenStrikes;
        Strike(part, Owner().Local().scale.x);
    }
}
