#pragma once

#include <memory>
#include <vector>

#include "abilities/bullets/Bullet.h"
#include "engine/world/Component.h"

/// Owns all shots of a battle. In each frame, it fires new shots, moves all, and removes those that have ended.
class BulletWorld : public Component {
public:
    /// Adds a run of a bullet ability. The next OnFrame() fires its first shots. To end the run and its shots, set
    /// `destroyNow` of the result.
    std::shared_ptr<BulletEmitter> Add(const AbilityExecution&);
    const std::vector<Bullet>& Bullets() const { return bullets; }

    void OnFrame() override;

private:
    void Step(BulletEmitter&, float seconds);
    void Fire(BulletEmitter&, const Emission&);
    void Fly(Bullet&, float seconds);
    void EndInFlight(Bullet&);
    void Show(Bullet&);
    void ShowAddedTrails(Bullet&);
    void TakeAway(Bullet&);
    void GiveBackTrails(Bullet&);

    std::vector<std::shared_ptr<BulletEmitter>> emitters;
    std::vector<Bullet> bullets;
};
