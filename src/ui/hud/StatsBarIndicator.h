#pragma once

#include "core/variables/FloatVariable.h"
#include "ui/hud/HealthBarComponent.h"

/// Lets the bar beside it follow a number: over a fighter that is his health. The more he has, the longer the bar.
class StatsBarIndicator : public Component {
public:
    /// The number is read as long as its holder lives.
    void ReassignFloatVariable(Ref<const Component> holder, const IFloatVariable* next);

    /// Fills the bar anew from the number.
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
