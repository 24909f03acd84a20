#pragma once

#include "engine/world/Object.h"

/// The bars over an enemy. They are shown while it fights and doesn't hide.
class EnemyUI : public Component {
public:
    /// Shows or hides them as the enemy's state requires now.
    void Init();
    /// For an enemy whose health is shown elsewhere.
    void HideHpIndicator();
    void ToggleVisible(bool value);

private:
    Ref<Object> hpIndicator;
    bool inHideMode = false, isVisible = true;

public:
    FIELDS(EnemyUI, hpIndicator)
};

/// Writes name, level, power and health of the enemy above it into the label beside it. No scene of the game uses it.
class DebugEnemyName : public Component {
public:
    void OnLateFrame() override;
    FIELDS(DebugEnemyName)
};
