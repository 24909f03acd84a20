#pragma once

/// Saves all changes of one grant together: a claimed reward, an opened chest, a purchase. While a GrantStep exists,
/// the player's state isn't saved, whichever code asks for it. When the outermost one ends, the state is saved at once.
/// So when the game is killed, the save has the whole grant or nothing of it.
///
///     GrantStep step;
///     giveRewardHelper.GiveReward(bundle, source);  // throws before its first change, so it comes first
///     ++saved.day;
///
/// An error doesn't undo the changes before it, so do first what can fail. Never keep a GrantStep over a `co_await`.
class GrantStep {
public:
    GrantStep();
    ~GrantStep();
    GrantStep(const GrantStep&) = delete;
    GrantStep& operator=(const GrantStep&) = delete;

    /// Ends the step now and returns whether that saved the state.
    bool Finish();
    static bool IsRunning();

private:
    bool isFinished = false;
    static inline int depth = 0;
};
