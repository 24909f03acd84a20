#pragma once

#include "engine/world/Object.h"

/// The red dot on a button that has something new behind it.
class ButtonBadge : public Component {
public:
    bool Active() const { return badge->IsActiveSelf(); }
    void SetActive(bool active) { badge->SetActive(active); }

private:
    Ref<Object> badge;

public:
    FIELDS(ButtonBadge, badge)
    CALLS(SetActive)
};
