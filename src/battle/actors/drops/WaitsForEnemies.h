#pragma once

#include "engine/world/Object.h"

class Ability;
class IconView;
class RingView;

/// Part of an AbilityDrop whose ability is only of use against enemies (`dropRules.anyAliveEnemy`). While it would hit
/// none, the drop lies dark on the floor and the hero can't take it, because running over it would waste it. With a
/// `wave`, it also waits until that wave of the section has come. With a `bossHealth`, it waits until the boss has only
/// that percentage of his health left, and is ready from then on. A ring around it fills meanwhile, and the drop hops
/// as soon as it is ready. If it only hits around the middle of the section, `aroundCentre` tells how near to that an
/// enemy has to be. With a `crowd`, so many of them have to be near, unless fewer are left; `within` then tells how near,
/// if its ability hits farther. With `secondsToReturn`, another one lies there so long after the hero has taken it.
class WaitsForEnemies : public Component {
public:
    int wave = 1;
    float bossHealth = 100;
    float aroundCentre = 0;
    int crowd = 1;
    float within = 0;
    float secondsToReturn = 0;

    bool IsWaiting() const { return isWaiting; }
    bool WaitsForBoss() const { return bossHealth < 100; }

    void OnFrame() override;
    void LeaveNext();  ///< to be called when the hero takes the drop

private:
    bool IsUseless() const;
    bool WaitsForWave() const;
    bool WillWakeUp() const;
    void WatchBoss();
    float DistanceToEnemy() const;
    float Reach(const Ability&) const;
    float Progress() const;
    float ProgressOfBoss() const;
    float ProgressOfWave() const;

    Ref<IconView> icon;
    Ref<RingView> ring;
    bool isWaiting = false;
    float untilReturn = 0;  // seconds

public:
    FIELDS(WaitsForEnemies, icon, ring, wave, bossHealth, aroundCentre, crowd, within, secondsToReturn)
};
