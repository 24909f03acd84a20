/*
 * Small actions that hand their work to a callback, an animator or the enemy they belong to.
 */
#include "battle/actors/actions/SimpleActions.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "engine/animation/Animator.h"

void CallbackAction::Enter() {
    if (callback) callback();
}

// Enter() passes the other clip and Exit() passes null under the same name; without an Animator
// nothing happens.
void ChangeAnimation::Replace(std::shared_ptr<Clip> clip) const {
    if (auto* animator = Body().FindInChildren<Animator>(Object::Look::All))
        animator->ReplaceClip(animationClipName, std::move(clip));
}

void SpawnAction::Enter() {
    if (Animation()) Animation()->Spawn();
}

void EquipAbilityAction::Enter() {
    throw Error("not implemented");
}

void SuicideAction::Execute() {
    Self().Die();
}
