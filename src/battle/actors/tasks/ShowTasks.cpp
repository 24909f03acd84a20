/*
 * Changes how an enemy looks and sends out triggers, events and sounds. The fading tasks share
 * Show, which sets opacity, solidity, attackability and bars together, so each call replaces all
 * four.
 */
#include "battle/actors/tasks/ShowTasks.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "engine/animation/Animator.h"
#include "engine/draw/models/ModelView.h"
#include "sound/SoundsManager.h"

void FadingTask::Show(float opacity, bool isSolid, bool isAttackable) const {
    Self().SetSolid(isSolid);
    for (auto* view : Owner().FindAllInChildren<ModelView>(Object::Look::All)) view->opacity = opacity;
    Self().attackable = isAttackable;
    // The bars depend on opacity alone: at 0.5 they stay, at 0 they go.
    Self().ShowBars(opacity > 0);
}

void BTMakeInvisibleAction::OnStart() {
    Show(alpha, false, attackable);
    StartTimer(duration);
}

void BTTriggerAnimation::OnStart() {
    auto* animator = Owner().FindInChildren<Animator>();
    if (!animator || triggerName.empty()) return;
    bool vanishes = triggerName == "StartTeleport" || triggerName == "Teleport" || triggerName == "Disappear";
    // Only these three exact names announce a teleport, and that happens before the Animator gets
    // its trigger.
    if (vanishes && Animation()) Animation()->StartTeleportAction();
    animator->Trigger(triggerName);
}

void BTRaiseEvent::OnStart() {
    if (eventToRaise) eventToRaise->Raise(Owner());
}

void BTSoundEvent::OnStart() {
    if (auto* sounds = SoundsManager::Find(); sounds && soundEventName)
        sounds->PlaySoundByName(soundEventName.name, &Owner());
}
