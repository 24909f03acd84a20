#pragma once

#include <glm/vec3.hpp>

#include "engine/world/Component.h"

/// A part of a SetOffByHero whose look changes while the fuse burns, and while the thing rests after it has gone off.
class SetOffLook : public Component {
public:
    /// Called in each frame. `since`: seconds since it went off; `rested`: from 0 to 1.
    virtual void Show(bool isBurning, float since, float rested) = 0;
};

/// Shown only for some seconds after the thing has gone off. With `fromFuse`, it appears as soon as the fuse burns, as
/// a glow on the ground that the ability will hit. With `inverted`, it is hidden for that time, and shown at all
/// others.
class ShownWhenSetOff : public SetOffLook {
public:
    void Show(bool isBurning, float since, float rested) override;

private:
    float seconds = 1;
    bool fromFuse = false, inverted = false;

public:
    FIELDS(ShownWhenSetOff, seconds, fromFuse, inverted)
};

/// What the thing fires or bursts, such as a keg. It swells while the fuse burns, is gone once the thing has gone off,
/// and grows again in the last part of its rest.
class SpentWhenSetOff : public SetOffLook {
public:
    void Show(bool isBurning, float since, float rested) override;

    FIELDS(SpentWhenSetOff)
};

/// A bomb that shakes while its fuse burns, and is gone once it has gone off. At the end of its rest, a new one rolls
/// in from the side.
class RollsInWhenSetOff : public SetOffLook {
public:
    void Show(bool isBurning, float since, float rested) override;

private:
    float from = -9;  // where it comes from, measured from its place
    float hops = 0;   // how high, if it is somebody who comes on foot

public:
    FIELDS(RollsInWhenSetOff, from, hops)
};

/// An arm of a catapult, or a blade of shears. When the thing goes off, it swings from one angle to the other, and it
/// slowly swings back after a part of its rest.
class SwingsWhenSetOff : public SetOffLook {
public:
    void Show(bool isBurning, float since, float rested) override;

private:
    float from = 0, to = 0;  // degrees
    float stays = 0;         // the part of its rest after which it swings back

public:
    FIELDS(SwingsWhenSetOff, from, to, stays)
};

/// The arm of somebody who flaps it. When the thing goes off, it swings to an angle and back, again and again for some
/// seconds.
class FlapsWhenSetOff : public SetOffLook {
public:
    void Show(bool isBurning, float since, float rested) override;

private:
    float to = 0;  // degrees
    float seconds = 1.5f;
    int times = 3;

public:
    FIELDS(FlapsWhenSetOff, to, seconds, times)
};

/// Somebody or something that is thrust aside by each shot, such as a cannon or the head of a dragon.
class RecoilsWhenSetOff : public SetOffLook {
public:
    void OnCreate() override;
    void Show(bool isBurning, float since, float rested) override;

private:
    glm::vec3 by{0};  // how far
    float seconds = 0.5f;
    int times = 1;
    glm::vec3 home{0};

public:
    FIELDS(RecoilsWhenSetOff, by, seconds, times)
};

/// The closed part of a zip. When the thing goes off, its children vanish one after the other, and after a part of its
/// rest they come back, the last one first.
class UnzipsWhenSetOff : public SetOffLook {
public:
    void Show(bool isBurning, float since, float rested) override;

private:
    float seconds = 0.5f;  // until it is open
    float stays = 0.5f;    // the part of its rest after which it begins to close

public:
    FIELDS(UnzipsWhenSetOff, seconds, stays)
};
