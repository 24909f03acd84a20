#pragma once

#include <functional>
#include <string>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/GridLayout.h"
#include "ui/screens/popups/PauseAbility.h"
#include "ui/widgets/popovers/PopoverControllerDynamic.h"

class Ability;

/// The rest in a battle. It shows what the hero holds; then on with it, home after a second thought, or silence.
class PausePopup : public Component {
public:
    std::function<void(const std::string& command)> callback;  ///< hears "play" or "home"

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
    Ref<FadeGroup> confirmHomeGroup, window;  // the question takes the window's place
    Ref<Image> soundIcon;
    std::shared_ptr<Icon> soundOnSprite, soundOffSprite;  // what a tap does now

public:
    FIELDS(PausePopup, abilityContainer, getAbilitiesHeader, prefAbilityIcon, defaultQuality, popover, confirmHomeGroup,
           window, soundIcon, soundOnSprite, soundOffSprite)
    CALLS(HandlePlay, HandleHomeSure, HandleMute, ShowHomeConfirm, HideHomeConfirm)
};
