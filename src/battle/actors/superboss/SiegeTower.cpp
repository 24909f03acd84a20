/*
 * Setup lets the base class pool the parts' health, then makes a separate controller object that
 * watches the parts. In each frame the controller reads the health, handles death first, then
 * updates the phase and runs that phase's step. The phase only rises, so healing brings nothing
 * back.
 */
#include "battle/actors/superboss/SiegeTower.h"

#include "battle/actors/enemies/Enemy.h"
#include "engine/behaviour/BehaviourTree.h"

void SiegeTower::Setup(const std::vector<Enemy*>& enemies, const EnemyData& settings) const {
    if (enemies.empty()) throw Error("a siege tower needs parts");
    SuperBossAI::Setup(enemies, settings);
    Object::Make("SiegeTowerController").Add<SiegeTowerController>().Watch(enemies);
}

void SiegeTowerController::Watch(const std::vector<Enemy*>& parts) {
    enemies.assign(parts.begin(), parts.end());
}

// Any remaining part will do, because the shared health keeps the `hp` of all parts equal.
const IFloatVariable* SiegeTowerController::HP() const {
    for (auto& part : enemies)
        if (part) return &part->hp;
    return nullptr;
}

void SiegeTowerController::OnFrame() {
    if (!HP()) return;
    CheckDie();
    if (isDie) return;
    CheckPhase();
    if (phase == 1) CheckPhase1();
    if (phase == 3) CheckPhase3();
    if (phase == 2) CheckPhase2();
}

void SiegeTowerController::CheckDie() {
    if (isDie || HP()->Value() > 0) return;
    // Set before the parts die and OnDie is raised, so the tower dies only once.
    isDie = true;
    for (auto& part : enemies)
        if (part) part->Die();
    OnDie.Raise();
}

void SiegeTowerController::CheckPhase() {
    float ratio = HP()->Value() / HP()->InitialValue;
    // With 1000 initial health, 150 gives a ratio of 0.15 and phase 2, and 40 gives 0.04 and phase
    // 3. Phase 3 never goes back to 2.
    if (ratio > 0.05f && ratio < 0.2f && phase < 2) phase = 2;
    if (ratio < 0.05f) phase = 3;
}

void SiegeTowerController::CheckPhase2() {
    // `std::exchange` returns the old flag, so the parts are lost only in the first frame of the
    // phase.
    if (!std::exchange(phase2Setup, true)) LoseParts("TurretProAI", 1.25f);
}

void SiegeTowerController::CheckPhase3() {
    if (!std::exchange(phase3Setup, true)) LoseParts("CannonTowerProAI", 1.5f);
}

void SiegeTowerController::LoseParts(std::string_view tree, float haste) {
    // The haste multiplies over the phases: 1, then 1.25, then 1.875. A part with an initial
    // attack speed of 2 gains 0.5 and later 1.25, which makes 3.75 if nothing else changes it.
    const float before = std::exchange(attackHaste, attackHaste * haste);
    for (auto& part : enemies) {
        if (!part || part->isDie) continue;
        auto* mind = part->Owner().Find<BehaviourTree>();
        if (mind && mind->Current() && mind->Current()->Name() == tree)
            part->Die();
        else  // adds an amount, since a slowing effect that is active now adds a fixed amount when it ends
            part->attackSpeed.SetValue(part->attackSpeed.Value() +
                                       part->attackSpeed.InitialValue * (attackHaste - before));
    }
}
