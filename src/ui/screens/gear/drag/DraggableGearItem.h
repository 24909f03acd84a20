#pragma once

#include "ui/screens/gear/tiles/GearItem.h"

/// The piece of gear that the finger carries.
class DraggableGearItem : public Component, public IPointerUp, public IDrag {
public:
    /// With the sequence in which it flies home and fades; listeners add to it.
    Signal<Sequence&> OnEndOfDrag;

    /// Returns its fading in.
    Sequence Build(GearItem::Gear);
    const GearItem::Gear& Model() const { return gear->Model(); }
    /// The press that is under way carries it from now on.
    void InitDrag(PointerEvent&);
    void SetReturnPosition(glm::vec2 local) { returnPosition = local; }
    /// Whatever it is doing is over at once, as if it had been let go.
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
