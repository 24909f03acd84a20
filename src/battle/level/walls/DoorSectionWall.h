#pragma once

#include "battle/level/walls/Gates.h"
#include "engine/flow/Tween.h"

/// A door of two leaves. Once the hero is through, `viewOnDenyEnter` replaces `view`, to show that it is shut for good.
class DoorSectionWall : public SectionGate {
public:
    void OnStart() override;
    void DoAfterWalkThroughWalls() override;

protected:
    void SetOpen(bool) override;

private:
    Tween Swing(float degrees);
    void SwapLooks();

    Ref<Object> leftDoor, rightDoor;  // objects at the hinges, which are turned
    Ref<Object> view, viewOnDenyEnter;
    bool wasTriggered = false;

public:
    FIELDS(DoorSectionWall, leftDoor, rightDoor, view, viewOnDenyEnter)
};
