#include "meta/luckyspin/LuckySpinWorldModel.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/hero/IsActivePlayer.h"
#include "battle/level/map/CurrentMap.h"
#include "core/GameServices.h"
#include "core/events/BattleEvents.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"
#include "engine/world/Scenes.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "sound/SoundsManager.h"

void LuckySpinWorldModel::OnCreate() {
    Engine::Scenes().Keep(Owner());
    disposables += Runtime::EventService().Meta.MainMenuLoaded.Subscribe([this] { OnMainMenu(); });
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto&) { OnSectionChanged(); });
    SetActive(false);
}

/// Moves the pickup up and down, to show that it can be picked up.
void LuckySpinWorldModel::OnFrame() {
    model->SetLocalPosition({0, 0.25f + 0.22f * float(std::sin(Engine::Time().Real() * 3.5)), 0});
}

// ---- Dropping the lucky spin

bool LuckySpinWorldModel::IsNoTimeToDrop() {
    if (!Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return false;
    return !std::ranges::all_of(CurrentMap().GetEnemies(BattleSide::Enemy()), &Combat::isDie);
}

void LuckySpinWorldModel::DropFrom(glm::vec3 position) {
    spinAllowed = true;
    Reset();
    if (IsNoTimeToDrop()) {
        Owner().SetPosition(Flat(position));
        return OnPlayerTriggered();
    }
    active = true;
    lastDropFrom = position;
    Owner().SetPosition({position.x, dropHeight, position.z});
    auto fall = [this] {
        flight = MoveTo(Owner(), Flat(lastDropFrom), dropDuration).Ease(Ease::InCirc).OnComplete([this] { OnDrop(); });
    };
    Spring(inDeformationDuration, 0, true, fall, [this] { PlayBounce(); });
    Runtime::SoundsManager().UI.PlayRouletteSpawn();
}

/// Resets the pickup, which can still be flying away from the last spin.
void LuckySpinWorldModel::Reset() {
    EndSpring();
    dropFX->Stop(true);
    collider->SetEnabled(false);
    model->SetLocalScale(glm::vec3(1));
    SetActive(true);
}

void LuckySpinWorldModel::OnDrop() {
    dropFX->Play();
    collider->SetEnabled(true);
}

void LuckySpinWorldModel::PlayBounce() {
    springFX = ScaleTo(*model, {1, 1.1f, 1}, 0.1f).Ease(Ease::InOutBounce);
}

// ---- When the hero touches the lucky spin

void LuckySpinWorldModel::OnTriggerEnter(Object& other) {
    if (IsActivePlayer(other)) OnPlayerTriggered();
}

void LuckySpinWorldModel::OnSectionChanged() {
    if (!active) return;
    EndSpring();
    OnPlayerTriggered();
}

void LuckySpinWorldModel::OnPlayerTriggered() {
    if (!std::exchange(spinAllowed, false)) return FlyAway({});
    collider->SetEnabled(false);
    active = false;
    GameServices::LuckySpin().OnLuckySpinCollidePlayer([self = Ref<LuckySpinWorldModel>(this)](Callback then) {
        if (self) self->FlyAway(std::move(then));
    });
}

// ---- Flying away

void LuckySpinWorldModel::FlyAway(Callback callback) {
    Runtime::SoundsManager().UI.PlayRouletteDisappear();
    dropFX->Stop();
    auto rise = [this, callback] {
        glm::vec3 sky = Flat(Owner().Position()) + glm::vec3(0, dropHeight, 0);
        flight = MoveTo(Owner(), sky, flyAwayDuration).Ease(Ease::OutCirc).OnComplete([callback] {
            if (callback) callback();
        });
    };
    Spring(outDeformationDuration, 0.5f, false, rise, [this] { SetActive(false); });
}

void LuckySpinWorldModel::OnMainMenu() {
    active = false;
    EndSpring();
    SetActive(false);
}

// ---- Deforming the model like a spring

void LuckySpinWorldModel::Spring(float duration, float callbackAtFraction, bool in, Callback callback,
                                 Callback onComplete) {
    EndSpring();
    springFX = TweenBetween(*this, 0.f, 1, duration, [this, in](float part) {
                   model->SetLocalScale(in ? glm::vec3(flyInX(part), flyInY(part), flyInZ(part))
                                           : glm::vec3(flyAwayX(part), flyAwayY(part), flyAwayZ(part)));
               }).Ease(Ease::Linear);
    springTimers += Scheduler::AfterGameTime(std::move(callback), duration * callbackAtFraction, /*unscaled=*/true);
    springTimers += Scheduler::AfterGameTime(std::move(onComplete), duration, /*unscaled=*/true);
}

void LuckySpinWorldModel::EndSpring() {
    springFX.Complete();
    flight.Kill();
    springTimers.Dispose();
}
