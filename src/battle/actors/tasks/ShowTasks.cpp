#include "battle/actors/tasks/ShowTasks.h"

#include "abilities/effects/LookOfFriends.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "battle/actors/enemies/RageLook.h"
#include "core/events/BattleEvents.h"
#include "engine/animation/Animator.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Moves.h"
#include "sound/SoundsManager.h"

static void PlaySound(const SoundEvent& sound, Object& at) {
    if (auto* sounds = SoundsManager::Find(); sounds && sound) sounds->PlaySoundByName(sound.name, &at);
}

void FadingTask::Show(float opacity, bool isSolid, bool isAttackable) const {
    Self().SetSolid(isSolid);
    for (auto* view : Owner().FindAllInChildren<ModelView>(Object::Look::All)) view->opacity = opacity;
    Self().attackable = isAttackable;
    Self().ShowBars(opacity > 0);
}

void BTMakeInvisibleAction::OnStart() {
    Show(alpha, false, attackable);
    StartTimer(duration);
}

void BTShowMarkAction::OnStart() {
    auto& origin = Self().markerAttackSpawn ? *Self().markerAttackSpawn : Owner();
    if (mark) shown = &ShowMark(Self().BattleSide(), mark, Flat(origin.Position()));
    StartTimer(duration);
}

void BTShowMarkAction::OnEnd() {
    if (shown) shown->Destroy();
}

void BTRageAction::OnStart() {
    auto* named = Owner().FindDeep(look);
    auto* rage = named ? named->Find<RageLook>() : nullptr;
    bool isDue = rage && !rage->HasBegun() && Self().hp.Value() * 100 <= Self().hp.InitialValue * maxHPPercent;
    stage = isDue ? Stage::Roars : Stage::Over;
    if (!isDue) return;
    rage->Begin();
    Stop();
    TurnTo(Owner(), FromAngles({0, 180, 0}), 0.15f);  // to the player, who might only see his back otherwise
    Self().DoHello();
    PlaySound(roar, Owner());
    StartTimer(strikesAfter);
}

TaskStatus BTRageAction::OnTick() {
    if (stage == Stage::Roars && durationComplete) {
        BattleEvents().CameraShake.Publish(CamShakeType::Big);
        stage = Stage::Strikes;
        StartTimer(0.4f);
    }
    return DoneWhen(stage == Stage::Over || (stage == Stage::Strikes && durationComplete));
}

void BTTriggerAnimation::OnStart() {
    auto* animator = Owner().FindInChildren<Animator>();
    if (!animator || triggerName.empty()) return;
    bool vanishes = triggerName == "StartTeleport" || triggerName == "Teleport" || triggerName == "Disappear";
    if (vanishes && Animation()) Animation()->StartTeleportAction();
    animator->Trigger(triggerName);
}

void BTRaiseEvent::OnStart() {
    if (eventToRaise) eventToRaise->Raise(Owner());
}

void BTSoundEvent::OnStart() {
    PlaySound(soundEventName, Owner());
}
