#pragma once

#include <functional>
#include <string>
#include <string_view>

enum class AfterLevelCompleteAction;
enum class ShopItemType;
struct LevelCompleteData;

/// Opens the popups over the menu and over a battle. Each is a scene of its own beside those that are open, and the
/// game's clock stands still until one is closed. What is open already isn't opened again.
class GameSceneManager {
public:
    static bool CanOpenPopup(std::string_view scene);
    /// Also for a scene that isn't open, the clock goes on.
    static void ClosePopupByName(std::string_view scene);

    /// The answer is "play" or "home".
    static void ShowPause(std::function<void(const std::string& command)> callback);
    /// The win, the offer of a revive, or the loss. Returns which scene that is.
    static std::string ShowLevelCompletePopup(const LevelCompleteData&,
                                              std::function<void(AfterLevelCompleteAction)> callback);
    /// Whether the battle that was left halfway shall go on.
    static void OpenLoadSavePopup(std::function<void(bool resume)> callback);
    /// A line that goes by itself.
    static void ShowGlobalMessage(const std::string& message, float duration);
    /// The player lacks so much of something. There is no shop yet: he is told, and that is all.
    static void OpenInsufficentPopup(ShopItemType, int amount, const std::function<void()>& onClose);
};
