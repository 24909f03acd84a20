#pragma once

/// Shows the result of a battle, gives the reward to the player, and returns to the menu.
class ILevelCompleteView {
public:
    virtual ~ILevelCompleteView() = default;
    /// Also called each time the hero dies, even if he can be revived.
    virtual void DoCompleteLevel(bool isFailed, bool isQuit) = 0;
    /// Called when the player closes the game. If a result is being shown, gives its reward to the player.
    virtual void CollectOpenResult() {}
};
