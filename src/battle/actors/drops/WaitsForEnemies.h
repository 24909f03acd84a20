#pragma once

#include <limits>

#include "engine/world/Object.h"

class IconView;

/// Part of an AbilityDrop whose ability is only of use against enemies (`dropRules.anyAliveEnemy`). While there are
/// none, the drop lies pale on the floor and the hero can't take it, because running over it would waste it.
class WaitsForEnemies : public Component {
public:
    bool IsWaiting() const { return isWaiting; }

    void OnFrame() override;

private:
    bool HasEnemyInReach() const;

    Ref<IconView> icon;
    Ref<Object> shine;
    float reach = std::numeric_limits<float>::max();  // how near an enemy must be, in units
    bool isWaiting = false;

public:
    FIELDS(WaitsForEnemies, icon, shine, reach)
};
