/*
 * Switches a page's object on or off and raises onActivate after each switching on, even if the
 * page was already active.
 */
#pragma once

#include "engine/world/Event.h"
#include "engine/world/Object.h"

/// The page that a tab shows.
class TabPanel : public Component {
public:
    Event onActivate;

    bool IsActive() const { return Owner().IsActiveSelf(); }
    void SetIsActive(bool active) {
        Owner().SetActive(active);
        if (active) onActivate.Raise();
    }

    FIELDS(TabPanel, onActivate)
};
