#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant trap that gapes, and snaps shut on the hero's enemies as soon as they step into it. He is too quick for it,
/// so he runs over it, and they run into it after him. After a while it opens again.
class SnapsAtEnemies : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    std::vector<Object*> Signs() const override { return {glow.Get()}; }

private:
    Ref<Object> open, shut;  // its two looks
    Ref<Object> glow;        // round it while it is open
    float reach = 1.5f;      // from its middle to whoever has stepped into it
    float secondsToOpen = 4;

public:
    FIELDS_WITH_BASE(SnapsAtEnemies, SteeredByHero, open, shut, glow, reach, secondsToOpen)
};
