#pragma once

/// Shows how a battle ends, pays for it, and brings the player back to the menu.
class ILevelCompleteView {
public:
    virtual ~ILevelCompleteView() = default;
    /// Also called at every death of the hero, who may still be revived.
    virtual void DoCompleteLevel(bool isFailed, bool isQuit) = 0;
    /// Called when the game is being closed: gives the player the reward of the result that is open, if there is one.
    virtual void CollectOpenResult() {}
};
