#include "battle/level/steered/Dominoes.h"

#include <algorithm>

#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/Runtime.h"
#include "engine/physics/Collider.h"

void Dominoes::OnStart() {
    Needs(row && row->Children().size() >= 2 && ways && shine, "a row of two figures or more, its ways and a shine");
    for (auto* figure : row->Children()) stands.push_back(figure->Local().position);
}

void Dominoes::AimAwayFrom(glm::vec3 hero) {
    const auto shot = ShotAtFigure();
    isShot = shot.has_value();
    hasHurtHero = false;
    const glm::vec3 pusher = shot.value_or(hero);
    const auto& figures = row->Children();
    const auto distance = [&](const Object* figure) { return glm::distance(pusher, Flat(figure->Position())); };
    nearest = std::size_t(std::ranges::min_element(figures, {}, distance) - figures.begin());
    away = Handle().z >= pusher.z ? 1 : -1;
    shine->SetPosition(Handle());
    ways->SetLocalPosition({0, 0, away * depth});
    for (auto* way : ways->Children()) way->SetLocalRotation(FromAngles({0, away > 0 ? 0.f : 180.f, 0}));
}

std::optional<glm::vec3> Dominoes::ShotAtFigure() const {
    constexpr float touch = 0.9f;  // from a figure to the middle of the shot
    if (!fallsWhenShot) return {};
    for (const Bullet& shot : Runtime::OnBattle().BulletWorld->Bullets()) {
        const auto isHit = [&](const Object* figure) {
            return glm::distance(Flat(shot.position), Flat(figure->Position())) < touch;
        };
        if (shot.emission->side == &BattleSide::Enemy() && std::ranges::any_of(row->Children(), isHit))
            return Flat(shot.position);
    }
    return {};
}

glm::vec3 Dominoes::Handle() const {
    return Flat(row->Children()[nearest]->Position());
}

void Dominoes::Play(float seconds) {
    const int count = int(stands.size()), first = int(nearest);
    const int last = std::max(first, count - 1 - first);  // how many fall one after the other
    const float allLie = secondsBetween * float(last) + secondsToFall + secondsToLie;
    const float up = glm::smoothstep(0.f, secondsToRise, since - allLie);
    ways->SetActive(!isShot);  // they only invite him
    for (int i = 0; i < count; ++i) {
        const float begins = secondsBetween * float(std::abs(i - first));
        const float down = glm::pow(glm::clamp((since - begins) / secondsToFall, 0.f, 1.f), 2.f);
        Lean(i, SideOfNext(i, i < first ? -1 : 1), down * (1 - up));
        if (!IsMoment(begins + secondsToFall, seconds)) continue;
        const glm::vec3 place = Flat(row->Children()[i]->Position());
        Strike(place);
        if (isShot) HurtHero(place);
        ShakeCamera();
    }
}

void Dominoes::HurtHero(glm::vec3 place) {
    constexpr float reached = 1.9f;  // as far as a figure strikes his enemies
    auto& hero = *CurrentMap().Player();
    if (hasHurtHero || hero.cantDamageByObstacles || FightingEnemies().empty()) return;
    if (glm::distance(place, Flat(hero.Owner().Position())) > reached) return;
    hasHurtHero = true;
    const int damage = ObstacleCollisionDamage::DefaultDamage(ObstacleCollisionDamage::DefaultDamageType::Trap);
    hero.TakeDamage(Owner().name, nullptr, {damage, false, false}, AttackType::Default);
}

/// Returns 1 if the next figure stands to the right, and -1 if it stands to the left. Where the row ends or turns
/// round, the one before decides.
float Dominoes::SideOfNext(int figure, int step) const {
    const int next = figure + step, before = std::clamp(figure - step, 0, int(stands.size()) - 1);
    const bool hasNext = next >= 0 && next < int(stands.size());
    const float apart = hasNext ? stands[next].x - stands[figure].x : 0;
    return std::copysign(1.f, std::abs(apart) > 0.5f ? apart : stands[figure].x - stands[before].x);
}

/// A figure that falls leans to the side of its next neighbour, and lies down behind the row. Only one that stands is
/// in the way.
void Dominoes::Lean(std::size_t figure, float side, float down) const {
    auto& body = *row->Children()[figure];
    body.SetLocalRotation(FromAngles({0, side * 84 * down, 0}));
    body.SetLocalPosition(stands[figure] + glm::vec3(0, 0, away * depth * down));
    for (auto* collider : body.FindAllInChildren<Collider>()) collider->SetEnabled(down == 0);
}
