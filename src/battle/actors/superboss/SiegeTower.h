#pragma once

#include "battle/actors/superboss/SuperBoss.h"
#include "engine/base/Signal.h"

/// The boss whose guns fall one after another.
class SiegeTower : public SuperBossAI {
public:
    void Setup(const std::vector<Enemy*>& enemies, const EnemyData& settings) const override;
    FIELDS(SiegeTower)
};

/// Below a fifth of its health the tower loses its turrets, below a twentieth its cannons, and each time what is left
/// fires faster. One blow that takes it past both leaves the turrets standing.
class SiegeTowerController : public Component {
public:
    void Watch(const std::vector<Enemy*>& parts);
    const IFloatVariable* HP() const;  ///< none when its parts are gone
    int Phase() const { return phase; }
    Signal<> OnDie;

    void OnFrame() override;

    FIELDS(SiegeTowerController)

private:
    void CheckDie();
    void CheckPhase();
    void CheckPhase2();
    void CheckPhase3();
    /// Those with this tree die, and the others strike so many times as often.
    void Lose(std::string_view tree, float haste);

    std::vector<Ref<Enemy>> enemies;
    bool isDie = false;
    int phase = 1;
    bool phase2Setup = false, phase3Setup = false;
};
