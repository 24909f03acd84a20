#pragma once

#include "minigame/result/MinigameWinUI.h"
#include "minigame/result/MinigamesLooseUI.h"

/// The popup at the end of the squad road: one of its two panels is shown.
class MinigamesUI : public Component {
public:
    static inline Ref<MinigamesUI> Instance;

    void ShowWin(int levelIndex, std::function<void()> onClose);
    /// The answer is whether the player wants another run.
    void ShowLoose(std::function<void(bool)> tryAgain);
    static void Close();
    static void ClaimAbility(const std::shared_ptr<Ability>&);

    void OnCreate() override { Instance = this; }

    Ref<MinigameWinUI> WinUI;
    Ref<MinigamesLooseUI> LooseUI;

    FIELDS(MinigamesUI, WinUI, LooseUI)
};
