#pragma once

#include "core/loading/LoadingProgressBar.h"
#include "ui/hud/HealthBarComponent.h"

/// Shows the progress of loading on the HealthBarComponent of its object: the pale trail jumps ahead to the new value,
/// and the bar fills up after it.
class HealthBarToLoadingProgressBar : public LoadingProgressBar {
public:
    float Value() const override { return prValue; }
    void SetValue(float value) override {
        Owner().Find<HealthBarComponent>()->DecreaseHealth(prValue - value);
        prValue = value;
    }
    void OnCreate() override { Owner().Find<HealthBarComponent>()->Init(1, prValue); }

private:
    float prValue = 0;

public:
    FIELDS(HealthBarToLoadingProgressBar)
};
