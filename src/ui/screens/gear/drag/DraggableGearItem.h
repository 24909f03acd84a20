#pragma once

#include "ui/screens/gear/tiles/GearItem.h"

/// The piece of gear that the player is dragging.
class DraggableGearItem : public Component, public IPointerUp, public IDrag {
public:
    /// Raised with the sequence in which the item returns and fades out. Listeners may add to it.
    Signal<Sequence&> OnEndOfDrag;

    /// Shows the gear, and returns the animation that fades it in.
    Sequence Build(GearItem::Gear);
    const GearItem::Gear& Model() const { return gear->Model(); }
    /// Lets the current press drag this item.
    void InitDrag(PointerEvent&);
    void SetReturnPosition(glm::vec2 local) { returnPosition = local; }
    /// Ends the drag as if the finger had been released, and completes its animation at once.
    void Finish();

    void OnDragBegin(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override { EndDrag(); }
    void OnPointerUp(PointerEvent&) override;

private:
    void EndDrag();

    Ref<GearItem> gear;
    Ref<FadeGroup> canvas;
    glm::vec2 startLocalPosition{0}, startPointerPosition{0}, returnPosition{0};
    bool isHeld = false, isDragging = false;
    Sequence ending;

public:
    FIELDS(DraggableGearItem, gear, canvas)
};
