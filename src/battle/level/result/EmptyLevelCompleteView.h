#pragma once

#include "battle/level/result/ILevelCompleteView.h"

/// The end of a battle that doesn't count: however it went, it is left like one that was given up, and pays nothing.
class EmptyLevelCompleteView : public ILevelCompleteView {
public:
    void DoCompleteLevel(bool isFailed, bool isQuit) override;
};
