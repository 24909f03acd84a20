#include "battle/level/steered/HotPotato.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/world/Object.h"

static constexpr float anywhere = 1000;

void HotPotato::OnStart() {
    home = Owner().Local().position;
}

void HotPotato::Steer(glm::vec3 hero, float seconds) {
    auto& player = *CurrentMap().Player();
    glm::vec3 place = Flat(Owner().Position());
    sincePass += seconds;
    if (age == 0) {
        if (sincePass < 1 || glm::distance(place, hero) > reach || !IsEnemyNear(place, anywhere)) return;
        PassTo(player);
    }
    age += seconds;

    constexpr float firmGrip = 0.7f;  // seconds in which it stays with its new holder
    if (holder && !holder->isDie) place = Flat(holder->Owner().Position());
    if (sincePass > firmGrip) {
        if (holder.Get() != &player && glm::distance(place, hero) < reach)
            PassTo(player);
        else if (auto* enemy = holder.Get() == &player ? NearestEnemy(place, reach) : nullptr)
            PassTo(*enemy);
    }
    Owner().SetPosition(place + glm::vec3(0, holder && !holder->isDie ? height : 0, 0));
    if (body) body->SetLocalScale(glm::vec3(1 + 0.12f * std::sin(age * age * 5)));
    if (age >= secondsToBurst) Burst(place);
}

void HotPotato::PassTo(Combat& next) {
    holder = &next;
    sincePass = 0;
    Sound();
}

void HotPotato::Burst(glm::vec3 place) {
    Strike(place);
    if (holder && holder->IsPlayer() && !holder->cantDamageByObstacles && IsEnemyNear(place, anywhere)) {
        const int damage = ObstacleCollisionDamage::DefaultDamage(ObstacleCollisionDamage::DefaultDamageType::Trap);
        holder->TakeDamage(Owner().name, nullptr, {damage, false, false}, AttackType::Default);
    }
    Serve();
}

void HotPotato::Serve() {
    holder = nullptr;
    age = sincePass = 0;
    Owner().SetLocalPosition(home);
    if (body) body->SetLocalScale(glm::vec3(1));
}
