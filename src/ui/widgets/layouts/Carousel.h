#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A row of panels that the player drags sideways and that snaps to one of them. The panels are the active children of
/// `content`; they are anchored to its left edge, and `content` to the middle of the carousel.
class Carousel : public Component, public IDrag, public IScroll, public IPointerClick {
public:
    int startingPanel = 0;
    Ref<Rectangle> content;
    Event onPanelChanged;

    /// Spreads the panels evenly around the content's middle, and shows `startingPanel`.
    void Setup();
    int CurrentPanel() const { return current; }
    void GoToPanel(int);
    void Next() { GoToPanel(current + 1); }
    void Previous() { GoToPanel(current - 1); }

    void OnDragBegin(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    void OnDragEnd(PointerEvent&) override;
    void OnScroll(PointerEvent& event) override { GoToPanel(current + (event.wheel < 0 ? 1 : -1)); }
    void OnPointerClick(PointerEvent&) override;
    void OnStart() override { Setup(); }
    void OnFrame() override;

private:
    void Show(float panel);
    void Choose(int panel);
    void ShowArrows();

    float panelWidth = 750, sideScale = 0.62f;
    std::vector<Ref<Rectangle>> panels;
    Ref<Object> previousArrow, nextArrow;  // each is hidden at the end of the row where it would lead nowhere
    float place = 0;                       // the index of the panel in the middle; a fraction while the panels move
    int current = 0, draggedFrom = 0;
    Tween snapping;

public:
    FIELDS(Carousel, content, panelWidth, sideScale, previousArrow, nextArrow, onPanelChanged)
    CALLS(Next, Previous)
};
