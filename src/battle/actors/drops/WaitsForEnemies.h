#pragma once

#include "engine/world/Object.h"

class IconView;

/// Part of an AbilityDrop whose ability is only of use against enemies (`dropRules.anyAliveEnemy`). While it would hit
/// none, the drop lies pale on the floor and the hero can't take it, because running over it would waste it. With a
/// `wave`, it also waits until that wave of the section has come.
class WaitsForEnemies : public Component {
public:
    int wave = 1;

    bool IsWaiting() const { return isWaiting; }

    void OnFrame() override;

private:
    bool IsUseless() const;
    bool HasEnemyWithin(float reach) const;

    Ref<IconView> icon;
    Ref<Object> shine;
    bool isWaiting = false;

public:
    FIELDS(WaitsForEnemies, icon, shine, wave)
};
