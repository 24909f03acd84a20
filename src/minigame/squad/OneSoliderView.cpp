/*
 * Shows one figure of a squad: its colour, place, direction, animation and effects. Init() must
 * come first, since it finds the animator and the model that other methods use. An attack event of
 * a clip goes through OnEvent() to OnAttack() and leaves by ReportAttack.
 */
#include "minigame/squad/OneSoliderView.h"

#include "engine/base/Letters.h"
#include "engine/base/Log.h"
#include "engine/flow/Tween.h"
#include "minigame/squad/SFXManager.h"
#include "minigame/squad/VFXManager.h"
#include "minigame/toolkit/SchedulerPoor.h"
#include "minigame/toolkit/Tools.h"

namespace RozizuzuZizizod {

void OneSoliderView::Init(glm::vec2 pivot, const std::string& skinName, BattleSide side, bool isRespawn) {
    animation = Owner().FindInChildren<Animator>();
    body = Owner().FindInChildren<ModelView>();
    if (auto* skin = skins.Find(skinName))
        body->colour = *skin;
    else if (!skinName.empty())
        Log::Error(Describe() + " has no skin \"" + skinName + "\"");
    Owner().SetLocalPosition({pivot, 0});
    battleSide = side;
    if (isRespawn) PlaySpawnFX();
}

void OneSoliderView::SetHorDirection(bool lookLeft) {
    // Taking the absolute scale first makes repeated calls harmless: an x of -0.8 becomes 0.8 or
    // -0.8 by the argument alone.
    Owner().SetLocalScale(glm::abs(Owner().Local().scale) * glm::vec3(lookLeft ? -1 : 1, 1, 1));
}

float OneSoliderView::DirectionMult() const {
    return Owner().Local().scale.x > 0 ? -1 : 1;
}

void OneSoliderView::SetAnimation(std::string_view name) {
    // Clears the other three flags in the same pass, so that two states are never set together.
    for (std::string_view each : {"idle", "run", "attack", "win"}) animation->Set(each, each == name);
}

void OneSoliderView::PlaySpawnFX() {
    // Kept among the disposables because the callback uses this figure.
    disposables += SchedulerPoor::Instance().AfterGameTime(0.2f, [this] { Puff(); });
}

void OneSoliderView::Puff() {
    VFXManager::Instance->OneShoot(battleSide == BattleSide::Player ? VFXes::SpawnRed : VFXes::SpawnBlue,
                                   Owner().Position() + NormalizeOffset(spawnFXOffset));
}

void OneSoliderView::ShowGetDamage() {
    bool isPlayersSquad = battleSide == BattleSide::Player;
    VFXManager::Instance->OneShoot(isPlayersSquad ? VFXes::AttackRed : VFXes::AttackBlue,
                                   Owner().Position() + NormalizeOffset(getDamageFXOffset));
    TweenTo(*body, body->flash, 0, 0.12f).From(0.7f);
    // Vibration and sound are for hits on the player's squad; enemies just flash.
    if (!isPlayersSquad) return;
    Minigames::Tools::Haptic::HapLight();
    SFXManager::Instance->OneShoot(SFXType::GetDamage);
}

void OneSoliderView::OnEvent(const std::string& event) {
    if (EqualsIgnoringCase(event, "attack")) OnAttack();
}

void OneSoliderView::OnAttack() {
    // Figures without a handler have an empty function, and calling that would throw.
    if (ReportAttack) ReportAttack();
}

}  // namespace RozizuzuZizizod
