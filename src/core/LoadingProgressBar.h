#pragma once

#include "engine/world/Object.h"

/// Shows on the slider beside it how far a loading is.
class LoadingProgressBar : public Component {
public:
    virtual float Value() const;
    virtual void SetValue(float);
    bool IsVisible() const { return Owner().IsActiveSelf(); }
    void SetVisible(bool visible) { Owner().SetActive(visible); }

    FIELDS(LoadingProgressBar)
};
