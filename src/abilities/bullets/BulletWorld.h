#pragma once

#include <memory>
#include <vector>

#include "abilities/bullets/Bullet.h"
#include "engine/world/Component.h"

/// All shots of a battle. Each frame it fires what is due, lets everything fly and takes away what has ended.
class BulletWorld : public Component {
public:
    /// It fires from the next frame on. Set its `destroyNow` to end it and its shots.
    std::shared_ptr<BulletEmitter> Add(const AbilityExecution&);
    const std::vector<Bullet>& Bullets() const { return bullets; }

    void OnFrame() override;

private:
    void Step(BulletEmitter&, float seconds);
    void Fire(BulletEmitter&, const Emission&);
    void Fly(Bullet&, float seconds);
    void EndInFlight(Bullet&);
    void Show(Bullet&);
    void ShowPowers(Bullet&);
    void TakeAway(Bullet&);

    std::vector<std::shared_ptr<BulletEmitter>> emitters;
    std::vector<Bullet> bullets;
};
