#pragma once

#include "core/variables/FloatVariable.h"
#include "ui/hud/HealthBarComponent.h"

/// Makes the HealthBarComponent of its object follow a number; over a fighter, that is the fighter's health. The higher
/// the maximum, the longer the bar.
class StatsBarIndicator : public Component {
public:
    /// Makes the bar follow another number, which is read as long as `holder` exists.
    void ReassignFloatVariable(Ref<const Component> holder, const IFloatVariable* next);

    /// Sets the bar to the number, without an animation.
    void Init();

    void OnStart() override;
    void OnFrame() override;

private:
    Ref<const Component> holder;
    const IFloatVariable* value = nullptr;
    Ref<HealthBarComponent> healthBarComponent;
    float pointsByWidth = 1000;
    bool denyScale = false;
    float prevValue = 0, prevMax = 0;

public:
    FIELDS(StatsBarIndicator, pointsByWidth, denyScale)
};
