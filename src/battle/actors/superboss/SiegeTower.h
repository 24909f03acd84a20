#pragma once

#include "battle/actors/superboss/SuperBoss.h"
#include "engine/base/Signal.h"

class IFloatVariable;

/// A boss of several guns, which it loses as its health sinks.
class SiegeTower : public SuperBossAI {
public:
    void Setup(const std::vector<Enemy*>& enemies, const EnemyData& settings) const override;
    FIELDS(SiegeTower)
};

/// Below a fifth of its health the tower loses its turrets, below a twentieth its cannons, and each time what is left
/// fires faster. A single hit that takes it below both at once leaves the turrets standing.
class SiegeTowerController : public Component {
public:
    void Watch(const std::vector<Enemy*>& parts);
    const IFloatVariable* HP() const;  ///< nullptr when all parts are gone
    int Phase() const { return phase; }
    Signal<> OnDie;

    void OnFrame() override;

    FIELDS(SiegeTowerController)

private:
    void CheckDie();
    void CheckPhase();
    void CheckPhase2();
    void CheckPhase3();
    /// Kills the parts that have this behaviour tree, and makes the others attack `haste` times as often.
    void LoseParts(std::string_view tree, float haste);

    std::vector<Ref<Enemy>> enemies;
    bool isDie = false;
    int phase = 1;
    bool phase2Setup = false, phase3Setup = false;
};
