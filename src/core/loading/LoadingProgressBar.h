#pragma once

#include "engine/world/Object.h"

/// Shows the progress of a loading.
class LoadingProgressBar : public Component {
public:
    virtual float Value() const = 0;  ///< 0 to 1
    virtual void SetValue(float) = 0;
    bool IsVisible() const { return Owner().IsActiveSelf(); }
    void SetVisible(bool visible) { Owner().SetActive(visible); }
};
