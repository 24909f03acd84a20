#include "abilities/addons/BodyAddOns.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

void HideModelOnStart::OnStart() {
    if (auto* model = Owner().Parent()->FindChild("Model")) model->SetActive(false);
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

void PlayAnimatorTrigger::OnStart() {
    if (auto* animator = Owner().Parent()->FindInChildren<Animator>(Object::Look::All)) animator->Trigger(trigger);
}

void SetAnimatorBool::OnStart() {
    if (auto* animator = Owner().Parent()->FindInChildren<Animator>(Object::Look::All)) animator->Set(key, value);
}
