#pragma once

#include "engine/world/Object.h"

/// Base class for everything that shows how far loading has come.
class LoadingProgressBar : public Component {
public:
    virtual float Value() const = 0;  ///< how much has been loaded, 0 to 1
    virtual void SetValue(float) = 0;
    bool IsVisible() const { return Owner().IsActiveSelf(); }
    void SetVisible(bool visible) { Owner().SetActive(visible); }
};
