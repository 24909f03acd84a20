#pragma once

#include <functional>

enum class AfterLevelCompleteAction;
struct LevelCompleteData;

/// A popup at the end of a battle, or at a death. It answers once.
class ILevelCompletePopup {
public:
    virtual ~ILevelCompletePopup() = default;
    virtual void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) = 0;
};
