#pragma once

#include "battle/level/steered/SteeredByHero.h"

class RingView;

/// A giant trap that gapes, and snaps shut on the hero's enemies when enough of them have stepped into it. He is too
/// quick for it, so he runs over it, and they run into it after him. It trembles for a moment before it bites, so that
/// those behind them get into it, too. After a while it opens again.
class SnapsAtEnemies : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;
    std::vector<Object*> Signs() const override;

private:
    Ref<Object> open, shut;  // its two looks
    Ref<Object> glow;        // round it while it is open
    Ref<RingView> restRing;  // fills while it is shut
    float reach = 1.5f;      // from its middle to whoever has stepped into it
    int crowd = 1;           // how many have to be in it, unless fewer are left
    float secondsToBite = 0.5f;
    float secondsToOpen = 4;
    float secondsInIt = 0;  // for how long enough of them have been in it

public:
    FIELDS_WITH_BASE(SnapsAtEnemies, SteeredByHero, open, shut, glow, restRing, reach, crowd, secondsToBite,
                     secondsToOpen)
};
