#pragma once

/// Makes a claim, the opening of a chest or a purchase one step for the save: while a GrantStep lives nothing is saved,
/// whoever asks; when the outermost ends, all is saved at once, before the frame is drawn. So a game that is killed has
/// saved all of the step or nothing.
///
///     GrantStep step;
///     giveRewardHelper.GiveReward(bundle, source);  // throws before its first change, so it comes first
///     ++saved.day;
///
/// It rolls nothing back: what can fail comes before the first change. Never keep one over a `co_await`.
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
