#pragma once

#include <string>

#include "engine/world/Object.h"

/// Decides when a battle may be paused, and opens the pause popup: for its button, for a key, and when the player
/// switches to another app.
class PauseActivator : public Component {
public:
    void Open();
    void Enable() { allowPause = true; }
    void Disable() { allowPause = false; }

    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnDestroy() override;

private:
    void PopupCallback(const std::string& command);
    bool allowPause = true, opened = false;
    bool isAway = false;  // the window isn't in front: the pause opens as soon as no popup is open

public:
    FIELDS(PauseActivator)
    CALLS(Open)
};
