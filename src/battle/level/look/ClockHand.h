#pragma once

#include "engine/world/Component.h"

/// A hand of a giant clock on the ground. It turns quickly, but only crawls while an enemy holds the state that slows
/// time down for him.
class ClockHand : public Component {
public:
    void OnFrame() override;

private:
    std::string slowedBy;        // the id of the state's ability
    float degrees = 0;           // clockwise from twelve
    float degreesPerSecond = 0;  // while nobody is slowed down
    float pace = 1;              // the part of that speed at which it turns now

public:
    FIELDS(ClockHand, slowedBy, degrees, degreesPerSecond)
};
