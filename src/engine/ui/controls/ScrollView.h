#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Shows a part of a larger content, which the player can scroll by finger or wheel. After a flick it continues to
/// move, and at its ends it springs back.
///
///     ScrollView: {content: Rows, horizontal: false}
class ScrollView : public Component, public IPointerDown, public IDrag, public IScroll {
public:
    bool horizontal = true, vertical = true;
    Ref<Rectangle> content;
    Ref<Rectangle> viewport;  ///< the visible area; if not set, the object's own rectangle

    /// How far the content is scrolled, 0 to 1: from left to right, and from bottom to top.
    glm::vec2 Normalized() const;
    void SetNormalized(glm::vec2);
    /// Scrolls until this part of the content is in the middle, but not beyond the ends of the content.
    void CenterOn(const Rectangle&);
    void Stop() { speed = glm::vec2(0); }

    void OnPointerDown(PointerEvent&) override { Stop(); }
    void OnDragBegin(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override { dragging = false; }
    void OnScroll(PointerEvent&) override;
    void OnLateFrame() override;

    FIELDS(ScrollView, content, viewport, horizontal, vertical)

private:
    const Rectangle& View() const { return viewport ? *viewport : Rectangle::On(Owner()); }
    Rect ContentBox() const;
    glm::vec2 Beyond(glm::vec2 moved) const;
    void Move(glm::vec2 by);

    glm::vec2 speed{0}, moved{0};  // speed of the content; how far the finger has moved it in this frame
    bool dragging = false;
};
