#pragma once

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/world/Event.h"

/// A row of panels that is pushed sideways and comes to rest with one of them in the middle. The panels are the
/// children of `content` that are switched on; they hold on to its left edge, as it does to the carousel's middle.
class Carousel : public Component, public IDrag, public IScroll, public IPointerClick {
public:
    int startingPanel = 0;
    Ref<Rectangle> content;
    Event onPanelChanged;

    /// Spreads the panels around the content's middle, and shows the starting one.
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

    float panelWidth = 750, sideScale = 0.62f;
    std::vector<Ref<Rectangle>> panels;
    float place = 0;  // which panel is in the middle; between two while it moves
    int current = 0, draggedFrom = 0;
    Tween snapping;

public:
    FIELDS(Carousel, content, panelWidth, sideScale, onPanelChanged)
    CALLS(Next, Previous)
};
