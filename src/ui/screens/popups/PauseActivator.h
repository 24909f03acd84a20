#pragma once

#include <string>

#include "engine/world/Object.h"

/// Decides when a battle may rest, and opens the pause popup: for its button, for a key, and when the player leaves the
/// game.
class PauseActivator : public Component {
public:
    void Open();
    void Enable() { allowPause = true; }
    void Disable() { allowPause = false; }

    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnDestroy() override;

private:
    static bool NoPopups();
    void PopupCallback(const std::string& command);
    bool allowPause = true, opened = false;
    bool isAway = false;  // a popup that closes by itself meanwhile is followed by the pause

public:
    FIELDS(PauseActivator)
    CALLS(Open)
};
