#pragma once

#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// Shows a part of something larger, which finger or wheel can move. It rolls on after a flick and springs back at its
/// ends.
///
///     ScrollView: {content: Rows, horizontal: false}
class ScrollView : public Component, public IPointerDown, public IDrag, public IScroll {
public:
    Event onScroll;
    bool horizontal = true, vertical = true;
    bool inertia = true;
    Ref<Rectangle> content;
    Ref<Rectangle> viewport;  ///< its own rectangle when there is none

    /// How far it is scrolled, 0 to 1: from the left, and from the bottom up.
    glm::vec2 Normalized() const;
    void SetNormalized(glm::vec2);
    /// Scrolls until that part of the content is in the middle, as far as the ends allow.
    void CenterOn(const Rectangle&);
    void Stop() { speed = glm::vec2(0); }

    void OnPointerDown(PointerEvent&) override { Stop(); }
    void OnDragBegin(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override { dragging = false; }
    void OnScroll(PointerEvent&) override;
    void OnLateFrame() override;

    FIELDS(ScrollView, content, viewport, horizontal, vertical, inertia, onScroll)

private:
    const Rectangle& View() const { return viewport ? *viewport : Rectangle::On(Owner()); }
    Rect ContentBox() const;
    glm::vec2 Beyond(glm::vec2 moved) const;
    void Move(glm::vec2 by);

    glm::vec2 speed{0}, moved{0};  // moved: since the last frame, by the finger
    bool dragging = false;
};
