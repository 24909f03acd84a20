#pragma once

#include <functional>
#include <string>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/GridLayout.h"
#include "settings/schema/GearType.h"
#include "ui/screens/popups/PauseAbility.h"
#include "ui/widgets/popovers/PopoverControllerDynamic.h"

class Ability;

/// The popup of a paused battle. It shows the hero's abilities, and buttons to go on, to quit after a confirmation, and
/// to mute the sound.
class PausePopup : public Component {
public:
    std::function<void(const std::string& command)> callback;  ///< called with "play" or "home"

    void Open();
    void HandlePlay();
    void HandleHomeSure();
    void HandleMute();
    void ShowHomeConfirm();
    void HideHomeConfirm();

    void OnFrame() override;

private:
    void SpawnAbilities();
    Routine ShowPopover(Ref<PauseAbility> icon, std::shared_ptr<const Ability>);
    void ShowSound();

    Ref<GridLayout> abilityContainer;
    Ref<Object> getAbilitiesHeader;
    std::shared_ptr<Template> prefAbilityIcon;
    GearQuality defaultQuality = GearQuality::Common;
    Ref<PopoverControllerDynamic> popover;
    // The question whether to quit, and the popup's usual window, which it replaces.
    Ref<FadeGroup> confirmHomeGroup, window;
    Ref<Image> soundIcon;
    std::shared_ptr<Icon> soundOnSprite, soundOffSprite;  // icons for the sound button; each shows what a tap will do

public:
    FIELDS(PausePopup, abilityContainer, getAbilitiesHeader, prefAbilityIcon, defaultQuality, popover, confirmHomeGroup,
           window, soundIcon, soundOnSprite, soundOffSprite)
    CALLS(HandlePlay, HandleHomeSure, HandleMute, ShowHomeConfirm, HideHomeConfirm)
};
