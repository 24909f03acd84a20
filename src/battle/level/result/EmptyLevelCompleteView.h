#pragma once

#include "battle/level/result/ILevelCompleteView.h"

/// Ends a battle that has no result, such as a tester's: it always counts as given up, and the player gets no reward.
class EmptyLevelCompleteView : public ILevelCompleteView {
public:
    void DoCompleteLevel(bool isFailed, bool isQuit) override;
};
