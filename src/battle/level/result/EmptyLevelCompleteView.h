#pragma once

#include "battle/level/result/ILevelCompleteView.h"

/// Ends a battle that doesn't count: whatever its result, it is treated as given up, and pays nothing.
class EmptyLevelCompleteView : public ILevelCompleteView {
public:
    void DoCompleteLevel(bool isFailed, bool isQuit) override;
};
