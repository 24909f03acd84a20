#pragma once

#include "engine/base/Signal.h"

/// Closes the exit of a section: it opens when the section is clean, and falls shut behind the hero.
class ISectionWall {
public:
    virtual ~ISectionWall() = default;
    virtual void DoAllowEnter() = 0;
    virtual void DoDenyEnter() = 0;
    /// Acts as if the hero had walked through.
    virtual void DoAfterWalkThroughWalls() { AfterWalkThroughWalls.Raise(); }

    Signal<> AfterWalkThroughWalls;  ///< the hero has left the section
};
