#pragma once

#include <functional>

#include "engine/draw/ColourGradient.h"
#include "engine/ui/controls/Button.h"
#include "ui/screens/worlds/selection/WorldSelectorItem.h"
#include "ui/widgets/layouts/Carousel.h"

/// The worlds of the mode side by side, and after them one that is still to come.
class WorldsSelectionPopup : public Component {
public:
    Signal<int> OnEnterWorld;  ///< when the popup has gone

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
    Ref<FadeGroup> container;  // with the Gradient of the ground
    std::vector<Ref<WorldSelectorItem>> worlds;
    ColourGradient defaultModeMaterial, hardModeMaterial;
    Ref<Rectangle> comingSoonItem;
    Ref<Button> closeButton;

public:
    FIELDS(WorldsSelectionPopup, lockInfoPanel, enterButton, comingSoon, scroll, container, worlds, defaultModeMaterial,
           hardModeMaterial, comingSoonItem, closeButton)
    CALLS(HandleEnterPress, HandlePanelChanged)
};
