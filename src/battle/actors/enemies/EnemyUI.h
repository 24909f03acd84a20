#pragma once

#include "engine/world/Object.h"

/// The bars over an enemy. They are visible while the enemy is enabled, unless it is invisible or has just teleported.
class EnemyUI : public Component {
public:
    /// Updates whether the bars are visible.
    void Init();
    /// Hides the health bar, for an enemy whose health is shown elsewhere.
    void HideHpIndicator();
    void ToggleVisible(bool value);

private:
    Ref<Object> hpIndicator;
    bool inHideMode = false, isVisible = true;

public:
    FIELDS(EnemyUI, hpIndicator)
};

/// Writes name, level, power and health of an enemy into a label. For debugging; no scene of the game uses it.
class DebugEnemyName : public Component {
public:
    void OnLateFrame() override;
    FIELDS(DebugEnemyName)
};
