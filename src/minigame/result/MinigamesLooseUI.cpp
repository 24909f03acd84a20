/*
 * Shows the defeat panel and turns its buttons into one answer: true for another run, false to go
 * on. Two buttons share the handler for false, which also reports the skip to the minigames
 * module.
 */
#include "minigame/result/MinigamesLooseUI.h"

#include "battle/level/result/LevelCompleteData.h"
#include "core/GameServices.h"
#include "minigame/MinigamesModule.h"

void MinigamesLooseUI::OnCreate() {
    for (auto& button : {TapToClose, SkipButton}) disposables += button->onClick.Subscribe([this] { HandleSkip(); });
    disposables += RepeatButton->onClick.Subscribe([this] { HandleRepeat(); });
}

void MinigamesLooseUI::Show(std::function<void(bool)> answer) {
    Content->SetActive(true);
    callback = std::move(answer);
}

void MinigamesLooseUI::HandleRepeat() {
    // Taking the callback out first means that whichever button comes first settles the answer.
    if (auto answer = std::exchange(callback, {})) answer(true);
}

void MinigamesLooseUI::HandleSkip() {
    if (auto answer = std::exchange(callback, {})) answer(false);
    GameServices::Instance().minigamesModule->Report(CurrentAttemptNum(), SectionResult::Skip);
}

int MinigamesLooseUI::CurrentAttemptNum() {
    auto& module = *GameServices::Instance().minigamesModule;
    return module.LevelId.empty() ? 0 : module.CurrentAttemptNum();
}
