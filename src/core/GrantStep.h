#pragma once

/// Makes one step of a claim, an opening or a purchase. While one lives nothing is saved, whoever asks; when the
/// outermost ends, all is saved at once, before the frame is drawn. So a game that is killed has the whole or nothing.
///
///     GrantStep step;
///     giveRewardHelper.GiveReward(bundle, source);  // throws before its first change, so it comes first
///     ++saved.day;
///
/// It takes nothing back: what can fail comes before the first change. Never keep one over a `co_await`.
class GrantStep {
public:
    GrantStep();
    ~GrantStep();
    GrantStep(const GrantStep&) = delete;
    GrantStep& operator=(const GrantStep&) = delete;

    /// Ends it now, and tells whether that has saved it.
    bool Finish();
    static bool IsRunning();

private:
    bool isFinished = false;
    static inline int depth = 0;
};
