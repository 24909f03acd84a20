#pragma once

#include <string>

#include "engine/world/Object.h"

/// Decides when a battle may be paused, and opens the pause popup: for its button, for a key, and when the player
/// switches to another app.
class PauseActivator : public Component {
public:
    void Open();
    static bool NoPopups();
    void Enable() { allowPause = true; }
    void Disable() { allowPause = false; }

    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnDestroy() override;

private:
    void PopupCallback(const std::string& command);
    bool allowPause = true, opened = false;
    // True while the game's window isn't in front; the pause popup then opens once no other is open.
    bool isAway = false;

public:
    FIELDS(PauseActivator)
    CALLS(Open)
};
