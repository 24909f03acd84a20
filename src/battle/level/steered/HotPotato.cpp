/*
 * Passes one burning object between the hero and his enemies. `holder` says who has it, `age` how
 * long it has burnt, and `sincePass` how long since it last changed hands. Steer hands it over by
 * distance, moves it with its holder and lets it burst at `secondsToBurst`; Serve then puts
 * everything back to the start.
 */
#include "battle/level/steered/HotPotato.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"
#include "engine/world/Object.h"

static constexpr float anywhere = 1000;

void HotPotato::OnStart() {
    home = Owner().Local().position;
}

void HotPotato::Steer(glm::vec3 hero, float seconds) {
    auto& player = *CurrentMap().Player();
    glm::vec3 place = Flat(Owner().Position());
    sincePass += seconds;
    if (isFirstForEnemy) FlyToEnemies(place);
    // An age of 0 means that it still lies at home. The hero can take it after a second there, and
    // only while there is an enemy to give it to. FlyToEnemies skips this wait by setting the age
    // itself.
    if (age == 0) {
        if (sincePass < 1 || glm::distance(place, hero) > reach || !IsEnemyNear(place, anywhere)) return;
        PassTo(player);
    }
    age += seconds;

    constexpr float firmGrip = 0.7f;  // seconds in which it stays with its new holder
    constexpr float haste = 12;       // with which it flies to its new holder
    if (holder && !holder->isDie)
        place = glm::mix(place, Flat(holder->Owner().Position()), std::min(seconds * haste, 1.f));
    // Without this pause, two holders who stand within reach of each other would swap it in every
    // frame.
    if (sincePass > firmGrip) {
        if (holder.Get() != &player && glm::distance(place, hero) < reach)
            PassTo(player);
        else if (auto* enemy = holder.Get() == &player ? NearestEnemy(place, reach) : nullptr)
            PassTo(*enemy);
    }
    constexpr float heightOverEnemy = 2.6f;
    // When its holder has died, it sinks to the ground where it is and burns on, and the hero can
    // still pick it up.
    const float raised = !holder || holder->isDie ? 0 : holder->IsPlayer() ? height : heightOverEnemy;
    Owner().SetPosition(place + glm::vec3(0, raised, 0));
    // The square of the age makes the trembling quicken as the burst comes nearer.
    if (body) body->SetLocalScale(glm::vec3(1 + 0.12f * std::sin(age * age * 5)));
    ShowWhomItHurts(place);
    if (age >= secondsToBurst) Burst(place);
}

/// When its holder dies, it flies on to the next one.
void HotPotato::FlyToEnemies(glm::vec3 place) {
    constexpr float secondsLeft = 2.4f;
    auto* next = holder && !holder->isDie ? nullptr : NearestEnemy(place, anywhere);
    if (!next) return;
    // The first flight starts with part of the time gone: with 5 seconds to burst, the age begins
    // at 2.6. That also marks it as taken.
    if (age == 0) age = secondsToBurst - secondsLeft;
    PassTo(*next);
}

void HotPotato::ShowWhomItHurts(glm::vec3 place) {
    if (circle) {
        constexpr Colour pink{1, 0.25f, 0.9f, 1};  // while it is the hero whom it would hurt
        circle->SetActive(true);
        circle->Find<IconView>()->colour = holder && holder->IsPlayer() ? pink : Colour{};
        circle->SetPosition(place);
        circle->SetLocalScale(glm::vec3(Size() * std::min(0.3f + 0.7f * age / secondsToBurst, 1.f)));
    }
    if (!arrow) return;
    auto* next = holder && holder->IsPlayer() ? NearestEnemy(place, anywhere) : nullptr;
    arrow->SetActive(next);
    if (!next) return;
    arrow->SetPosition(place);
    if (glm::vec3 way = Flat(next->Owner().Position()) - place; way != glm::vec3(0)) arrow->SetRotation(LookAlong(way));
}

void HotPotato::PassTo(Combat& next) {
    holder = &next;
    sincePass = 0;
    Sound();
}

void HotPotato::Burst(glm::vec3 place) {
    Strike(place, Size());
    // The hero is hurt only if an enemy is left, so a burst after the last one has fallen costs
    // him nothing.
    if (holder && holder->IsPlayer() && !holder->cantDamageByObstacles && IsEnemyNear(place, anywhere)) {
        const int damage = ObstacleCollisionDamage::DefaultDamage(ObstacleCollisionDamage::DefaultDamageType::Trap);
        holder->TakeDamage(Owner().name, nullptr, {damage, false, false}, AttackType::Default);
    }
    Serve();
}

void HotPotato::Serve() {
    holder = nullptr;
    // Deactivation comes through here, too. If the first one hasn't started to burn by then, it
    // will still fly to the enemies by itself.
    if (age > 0) isFirstForEnemy = false;
    age = sincePass = 0;
    Owner().SetLocalPosition(home);
    if (body) body->SetLocalScale(glm::vec3(1));
    for (auto& sign : {circle, arrow})
        if (sign) sign->SetActive(false);
}
