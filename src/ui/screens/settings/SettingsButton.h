#pragma once

#include "core/GameSceneManager.h"
#include "engine/world/Component.h"

class SettingsButton : public Component {
public:
    void HandleClick() { GameSceneManager::OpenSettingsPopup(); }

    FIELDS(SettingsButton)
    CALLS(HandleClick)
};
