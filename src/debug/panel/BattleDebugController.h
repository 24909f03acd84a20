#pragma once

#include <vector>

#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// Slides the debug panel in from the right edge, over any scene. While it is open the game's clock stands.
class BattleDebugController : public Component {
public:
    void Show(bool value, bool animate);
    void ToggleShow();

    void OnCreate() override;

private:
    Ref<Rectangle> panel;
    bool open = false;
    Tween slide;

public:
    FIELDS(BattleDebugController, panel, open)
    CALLS(ToggleShow)
};

/// Shows one page of the panel at a time. All of them begin active and start before this does, since some have work
/// that can't wait for their tab: the log listens from the first moment.
class DebugTabs : public Component {
public:
    void Choose(int index);

    void OnStart() override { ShowOnly(0); }

private:
    void ShowOnly(std::size_t index);

    std::vector<Ref<Image>> tabs;
    std::vector<Ref<Object>> pages;
    Colour chosenColour, otherColour;
    std::size_t current = 0;

public:
    FIELDS(DebugTabs, tabs, pages, chosenColour, otherColour)
    CALLS(Choose)
};
