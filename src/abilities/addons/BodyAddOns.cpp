#include "abilities/addons/BodyAddOns.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/map/SectionData.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

void HideModelOnStart::OnStart() {
    if (auto* model = Owner().Parent()->FindChild("Body")) model->SetActive(false);
}

static std::vector<Ref<Collider>> SolidsOf(Object& fighter) {
    std::vector<Ref<Collider>> solids;
    for (auto* collider : fighter.FindAllInChildren<Collider>(Object::Look::All))
        if (!collider->IsTrigger()) solids.push_back(collider);
    return solids;
}

void IgnoreCollisionWithPlayer::OnStart() {
    auto* level = Runtime::OnBattle().LevelController.Get();
    if (!level || !level->Player()) return;
    selfColliders = SolidsOf(*Owner().Parent());
    playerColliders = SolidsOf(level->Player()->Owner());
    Ignore(true);
}

void IgnoreCollisionWithPlayer::Ignore(bool ignore) {
    for (auto& own : selfColliders)
        for (auto& heros : playerColliders)
            if (own && heros) Engine::Physics().IgnorePair(*own, *heros, ignore);
}

void BaresHead::OnStart() {
    body = Owner().Parent()->FindInChildren<ModelView>(Object::Look::All);
    if (body) ++body->bareFor;
}

void BaresHead::OnDestroy() {
    if (body) --body->bareFor;
}

void ScattersFromHero::OnFrame() {
    constexpr float far = 5, fromWall = 1.2f, secondsBetweenTurns = 0.7f;
    constexpr int widest = 70;  // degrees from the way straight away from the hero
    untilTurn -= Engine::Time().Delta();
    auto* hero = CurrentMap().Player();
    if (untilTurn > 0 || !hero) return;
    untilTurn = secondsBetweenTurns;
    self = Owner().FindInParents<Enemy>();
    if (!self) return;
    const glm::vec3 place = Flat(self->Owner().Position()), away = place - Flat(hero->Owner().Position());
    const float turn = float(Engine::Random().Range(-widest, widest));
    const glm::vec3 way = FromAngles({0, turn, 0}) * (away == glm::vec3(0) ? glm::vec3(0, 0, 1) : Normalized(away));
    const Bounds& room = CurrentMap().GetCurrentSectionData()->bounds;
    self->Lead(Flat(glm::clamp(place + way * far, room.Min() + fromWall, room.Max() - fromWall)));
}

void ScattersFromHero::OnDestroy() {
    if (self) self->Lead({});
}

void PlayAnimatorTrigger::OnStart() {
    if (auto* animator = Owner().Parent()->FindInChildren<Animator>(Object::Look::All)) animator->Trigger(trigger);
}

void SetAnimatorBool::OnStart() {
    if (auto* animator = Owner().Parent()->FindInChildren<Animator>(Object::Look::All)) animator->Set(key, value);
}
