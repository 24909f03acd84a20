#include "ui/screens/gear/drag/DraggableGearItem.h"

#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

Sequence DraggableGearItem::Build(GearItem::Gear carried) {
    gear->Build(std::move(carried), GearItemSize::M, false, false, false);
    return gear->AnimateIn();
}

void DraggableGearItem::InitDrag(PointerEvent& finger) {
    Engine::Ui().pointer.DragInstead(Owner());
    startLocalPosition = returnPosition = Owner().Local().position;
    startPointerPosition = finger.position;
    isHeld = true;
    ScaleTo(Owner(), 1.2f, 0.2f).From(glm::vec3(1)).Ease(Ease::OutBack);
}

void DraggableGearItem::OnDragBegin(PointerEvent& finger) {
    if (!isHeld) return;
    isDragging = true;
    canvas->hits = false;  // lets the area below the item receive the drop
    OnDrag(finger);
}

void DraggableGearItem::OnDrag(PointerEvent& finger) {
    if (!isDragging) return;
    float scaleRatio = Owner().FindInParents<Canvas>()->ScaleFactor();
    Owner().SetLocalPosition({startLocalPosition + (finger.position - startPointerPosition) / scaleRatio, 0});
}

/// Ends a press that has moved nothing. A drag is ended by OnDragEnd() instead: that is called after the drop, this
/// before it.
void DraggableGearItem::OnPointerUp(PointerEvent&) {
    if (!isDragging) EndDrag();
}

void DraggableGearItem::EndDrag() {
    if (!std::exchange(isHeld, false)) return;
    isDragging = false;
    canvas->hits = true;
    ending = Sequence(*this)
                 .Append(MoveLocalTo(Owner(), {returnPosition, 0}, 0.3f).Ease(Ease::InOutExpo))
                 .Join(ScaleTo(Owner(), 1, 0.3f))
                 .Append(gear->AnimateOut());
    OnEndOfDrag.Raise(ending);
}

void DraggableGearItem::Finish() {
    EndDrag();
    ending.Complete();
}
