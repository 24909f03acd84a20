#pragma once

#include "minigame/result/MinigameWinUI.h"
#include "minigame/result/MinigamesLooseUI.h"

/// The popup at the end of the squad road, which shows either its panel for a win or the one for a defeat.
class MinigamesUI : public Component {
public:
    static inline Ref<MinigamesUI> Instance;

    void ShowWin(int levelIndex, std::function<void()> onClose);
    /// Calls `tryAgain` with true when the player wants another run, with false when not.
    void ShowLoose(std::function<void(bool)> tryAgain);
    static void Close();
    static void ClaimAbility(const std::shared_ptr<Ability>&);

    void OnCreate() override { Instance = this; }

    Ref<MinigameWinUI> WinUI;
    Ref<MinigamesLooseUI> LooseUI;

    FIELDS(MinigamesUI, WinUI, LooseUI)
};
