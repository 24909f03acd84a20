/*
 * Turns the previewed hero around the vertical axis with the finger's sideways movement, and lets
 * the turn fade out after the release.
 */
#include "ui/screens/gear/drag/HeroPreviewPanResponder.h"

#include <cmath>

void HeroPreviewPanResponder::OnDrag(PointerEvent& finger) {
    rotationVector = -finger.delta.x * dragCoef;
    Turn();
}

void HeroPreviewPanResponder::OnFrame() {
    if (isPanning || rotationVector == 0) return;
    // A speed of 4 degrees continues as 3.6, then 3.24; once below `threshold` it becomes 0 and
    // the turning ends.
    rotationVector = std::abs(rotationVector) < threshold ? 0 : rotationVector * 0.9f;
    Turn();
}

void HeroPreviewPanResponder::Turn() {
    if (!heroContainer) return;
    heroContainer->SetLocalRotation(FromAngles({0, ToAngles(heroContainer->Local().rotation).y + rotationVector, 0}));
}

void HeroPreviewPanResponder::ResetRotation() {
    rotationVector = 0;
    isPanning = false;
    if (heroContainer) heroContainer->SetLocalRotation(FromAngles({0, 180, 0}));
}
