#pragma once

#include "engine/ui/pointer/PointerEvents.h"

/// Lets the finger turn the previewed hero, who keeps turning for a while after the release.
class HeroPreviewPanResponder : public Component, public IDrag {
public:
    /// Turns the hero to face the player again.
    void ResetRotation();

    void OnStart() override { heroContainer = Owner().Root().FindDeep("CharacterPreviewContainer"); }
    void OnFrame() override;
    void OnDragBegin(PointerEvent&) override { isPanning = true; }
    void OnDrag(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override { isPanning = false; }

private:
    void Turn();

    Ref<Object> heroContainer;
    float dragCoef = 0.4f, threshold = 0.05f;
    float rotationVector = 0;  // how fast the hero turns, in degrees per frame
    bool isPanning = false;

public:
    FIELDS(HeroPreviewPanResponder, dragCoef, threshold)
};
