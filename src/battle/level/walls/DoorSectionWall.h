#pragma once

#include "battle/level/walls/Gates.h"
#include "engine/flow/Tween.h"

/// A door with two leaves. After the hero has walked through it, `viewOnDenyEnter` replaces `view`, to show
/// that the door won't open again.
class DoorSectionWall : public SectionGate {
public:
    void OnStart() override;
    void DoAfterWalkThroughWalls() override;

protected:
    void SetOpen(bool) override;

private:
    Tween Swing(float degrees);
    void SwapLooks();

    Ref<Object> leftDoor, rightDoor;  // objects at the hinges, which are rotated
    Ref<Object> view, viewOnDenyEnter;
    bool wasTriggered = false;

public:
    FIELDS(DoorSectionWall, leftDoor, rightDoor, view, viewOnDenyEnter)
};
