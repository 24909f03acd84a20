#pragma once

#include "engine/base/Signal.h"

/// Closes the exit of a section. It opens when all enemies of the section are dead, and closes behind the hero.
class ISectionWall {
public:
    virtual ~ISectionWall() = default;
    virtual void DoAllowEnter() = 0;
    virtual void DoDenyEnter() = 0;
    /// Called when the hero has walked through the exit, and by testers to go on without walking.
    virtual void DoAfterWalkThroughWalls() { AfterWalkThroughWalls.Raise(); }

    Signal<> AfterWalkThroughWalls;  ///< raised when the hero has left the section
};
