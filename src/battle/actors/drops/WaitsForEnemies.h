#pragma once

#include "engine/world/Object.h"

class Ability;
class IconView;
class RingView;

/// Part of an AbilityDrop whose ability is only of use against enemies (`dropRules.anyAliveEnemy`). While it would hit
/// none, the drop lies pale on the floor and the hero can't take it, because running over it would waste it. A ring
/// around it fills meanwhile, and the drop hops as soon as it is ready.
class WaitsForEnemies : public Component {
public:
    int wave = 1;            ///< above 1: it also waits until that wave of the section has come
    float aroundCentre = 0;  ///< above 0: so near to the middle of the section an enemy has to be, not to the drop
    int crowd = 1;           ///< so many enemies have to be near, unless fewer are left or the hero stays on the drop
    float within = 0;        ///< above 0: so near they have to be; a `zone` on the ground shows it
    float secondsToReturn = 0;  ///< above 0: so long after the hero has taken it, another one is ready

    bool IsWaiting() const { return isWaiting; }

    void OnFrame() override;
    void LeaveNext();  ///< to be called when the hero takes the drop

private:
    bool IsUseless() const;
    bool WaitsForWave() const;
    bool WillWakeUp() const;
    float DistanceToEnemy() const;
    bool IsHeroOnIt() const;
    float Reach(const Ability&) const;
    float Progress() const;
    float ProgressOfWave() const;

    Ref<IconView> icon;
    Ref<RingView> ring;
    Ref<Object> zone;
    bool isWaiting = false;
    float untilReturn = 0;    // seconds
    float secondsWanted = 0;  // for how long the hero has been standing on it

public:
    FIELDS(WaitsForEnemies, icon, ring, zone, wave, aroundCentre, crowd, within, secondsToReturn)
};
