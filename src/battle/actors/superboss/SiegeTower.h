#pragma once

#include "battle/actors/superboss/SuperBoss.h"
#include "engine/base/Signal.h"

class EnemyUI;
class IFloatVariable;

/// A boss that consists of several guns, and loses them as its health sinks.
class SiegeTower : public SuperBossAI {
public:
    void Setup(const std::vector<Enemy*>& enemies, const EnemyData& settings) const override;
    FIELDS(SiegeTower)
};

/// Below 20% of its health the tower loses its turrets, below 5% its cannons. Each time, the remaining parts attack
/// faster. A single hit from above 20% to below 5% leaves the turrets standing.
class SiegeTowerController : public Component {
public:
    void Watch(const std::vector<Enemy*>& parts);
    const IFloatVariable* HP() const;  ///< nullptr when all parts are destroyed
    int Phase() const { return phase; }
    static const ::EnemyUI* EnemyUI() { return nullptr; }  ///< the boss bar shows the tower's health
    Signal<> OnDie;

    void OnFrame() override;

    FIELDS(SiegeTowerController)

private:
    void CheckDie();
    void CheckPhase();
    void CheckPhase1() {}  // the tower is whole
    void CheckPhase2();
    void CheckPhase3();
    /// Kills the parts whose behaviour tree is named `tree`, and makes the others attack `haste` times as often.
    void LoseParts(std::string_view tree, float haste);

    std::vector<Ref<Enemy>> enemies;
    bool isDie = false;
    int phase = 1;
    float attackHaste = 1;
    bool phase2Setup = false, phase3Setup = false;
};
