#pragma once

#include "engine/ui/pointer/PointerEvents.h"

/// The finger turns the hero, and he spins on for a while when it lets go.
class HeroPreviewPanResponder : public Component, public IDrag {
public:
    /// He faces the player again.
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
    float rotationVector = 0;  // degrees in a frame
    bool isPanning = false;

public:
    FIELDS(HeroPreviewPanResponder, dragCoef, threshold)
};
