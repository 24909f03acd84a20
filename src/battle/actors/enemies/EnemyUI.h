#pragma once

#include "engine/world/Object.h"

/// What hangs over an enemy. It is seen while the enemy fights and doesn't hide.
class EnemyUI : public Component {
public:
    /// Shows what the enemy's state says now.
    void Init();
    /// For one whose health is shown elsewhere, as that of a boss is.
    void HideHpIndicator();
    void ToggleVisible(bool value);

private:
    Ref<Object> hpIndicator;
    bool inHideMode = false, isVisible = true;

public:
    FIELDS(EnemyUI, hpIndicator)
};

/// Writes name, level, power and health of the enemy above it into the label beside it.
class DebugEnemyName : public Component {
public:
    void OnLateFrame() override;
    FIELDS(DebugEnemyName)
};
