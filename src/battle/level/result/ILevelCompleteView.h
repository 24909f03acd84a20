#pragma once

/// Shows how a battle ends, pays for it, and brings the player home.
class ILevelCompleteView {
public:
    virtual ~ILevelCompleteView() = default;
    /// Also at every death of the hero: he may be revived.
    virtual void DoCompleteLevel(bool isFailed, bool isQuit) = 0;
    /// The game is being closed: the player gets what a tap on the result would give him, if there is one.
    virtual void CollectOpenResult() {}
};
