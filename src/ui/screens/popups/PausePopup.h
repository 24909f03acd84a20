#pragma once

#include <functional>
#include <string>

#include "engine/ui/Image.h"

/// The rest in a battle: on with it, home after a second thought, or silence.
class PausePopup : public Component {
public:
    std::function<void(const std::string& command)> callback;  ///< hears "play" or "home"

    void HandlePlay();
    void HandleHomeSure();
    void HandleMute();
    void ShowHomeConfirm();
    void HideHomeConfirm();

    void OnStart() override { ShowSound(); }
    void OnFrame() override;

private:
    void ShowSound();

    Ref<FadeGroup> confirmHomeGroup;
    Ref<Image> soundIcon;
    std::shared_ptr<Icon> soundOnSprite, soundOffSprite;  // what a tap does now

public:
    FIELDS(PausePopup, confirmHomeGroup, soundIcon, soundOnSprite, soundOffSprite)
    CALLS(HandlePlay, HandleHomeSure, HandleMute, ShowHomeConfirm, HideHomeConfirm)
};
