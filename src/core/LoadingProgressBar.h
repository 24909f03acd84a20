#pragma once

#include "engine/world/Object.h"

/// Shows how far a loading is.
class LoadingProgressBar : public Component {
public:
    virtual float Value() const { return value; }
    virtual void SetValue(float newValue) { value = newValue; }
    bool IsVisible() const { return Owner().IsActiveSelf(); }
    void SetVisible(bool visible) { Owner().SetActive(visible); }

    FIELDS(LoadingProgressBar)

private:
    float value = 0;
};
