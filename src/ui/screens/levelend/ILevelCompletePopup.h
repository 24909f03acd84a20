#pragma once

#include <functional>

enum class AfterLevelCompleteAction;
struct LevelCompleteData;

/// A popup at the end of a battle, or at the hero's death. It calls `callback` once, with what the player has chosen.
class ILevelCompletePopup {
public:
    virtual ~ILevelCompletePopup() = default;
    virtual void Show(const LevelCompleteData&, std::function<void(AfterLevelCompleteAction)> callback) = 0;
};
