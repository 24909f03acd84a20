#pragma once

#include <functional>

#include "engine/draw/ColourGradient.h"
#include "engine/ui/controls/Button.h"
#include "ui/screens/worlds/selection/WorldSelectorItem.h"
#include "ui/widgets/layouts/Carousel.h"

/// Lets the player choose among the worlds of the current mode. A last card announces a world that is still to come.
class WorldsSelectionPopup : public Component {
public:
    Signal<int> OnEnterWorld;  ///< raised with the chosen world when the popup has closed

    void AnimateOpen();
    void HandleClosePopupButton() { HandleClose({}); }
    void HandleEnterPress();
    void HandlePanelChanged();

    void OnCreate() override;
    void OnStart() override;

private:
    int ShownWorlds() const;
    void UpdateInfoPanel(int selected);
    void HandleClose(std::function<void()> then);

    Ref<Object> lockInfoPanel, enterButton, comingSoon;
    Ref<Carousel> scroll;
    Ref<FadeGroup> container;  // the window, whose object also has the Gradient of the background
    std::vector<Ref<WorldSelectorItem>> worlds;
    ColourGradient defaultModeMaterial, hardModeMaterial;
    Ref<Rectangle> comingSoonItem;
    Ref<Button> closeButton;

public:
    FIELDS(WorldsSelectionPopup, lockInfoPanel, enterButton, comingSoon, scroll, container, worlds, defaultModeMaterial,
           hardModeMaterial, comingSoonItem, closeButton)
    CALLS(HandleEnterPress, HandlePanelChanged)
};
