#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"

class WorldsChangeController;

/// Switches between the campaign and hard mode; each has a current world of its own. Put it on the object of the
/// WorldsChangeController.
class HardModeButton : public Component {
public:
    /// Whether the player has come far enough for hard mode.
    static bool IsOpened();

    void HandleChangeMode();
    /// Does nothing if the player is in this mode already.
    void SwitchTo(bool isHard);
    void UpdateView(bool isActive);

    void OnEnable() override { canToggle = true; }
    void OnStart() override;

private:
    void Show();
    Routine BlockToggling();

    Ref<Text> title;
    Ref<Image> icon, background;
    std::shared_ptr<Icon> normalIcon, hardIcon;
    // The colours of the ring around the button, in the campaign and in hard mode.
    Colour normalBackground, hardBackground;
    Ref<WorldsChangeController> worldsChangeController;
    bool canToggle = true;

public:
    FIELDS(HardModeButton, title, icon, background, normalIcon, hardIcon, normalBackground, hardBackground)
    CALLS(HandleChangeMode)
};
