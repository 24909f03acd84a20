#pragma once

#include <optional>
#include <vector>

#include "core/time/Standstill.h"
#include "engine/flow/Tween.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/graphics/Image.h"

/// Slides the debug panel in from the right edge, over any scene. The game's clock is stopped while the panel is open.
class BattleDebugController : public Component {
public:
    void Show(bool value, bool animate);
    void ToggleShow();

    void OnCreate() override;

private:
    Ref<Rectangle> panel;
    bool open = false;
    Tween slide;
    std::optional<Standstill> standstill;

public:
    FIELDS(BattleDebugController, panel, open)
    CALLS(ToggleShow)
};

/// Shows one page of the panel at a time. In the scene, all pages must be active, so that each can start its work: the
/// log, for example, must record from the beginning.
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
