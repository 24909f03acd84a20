#include "ui/screens/levelend/LevelEndPopup.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/flow/Moves.h"
#include "sound/SoundsManager.h"
#include "ui/screens/popups/OpenPopup.h"

void LevelEndPopup::Show(const LevelCompleteData& data, std::function<void(AfterLevelCompleteAction)> callback) {
    closeCallback = std::move(callback);
    Run(ShowAll(data));
}

Routine LevelEndPopup::ShowAll(LevelCompleteData data) {
    co_await RealSeconds(0.2);  // the window has come
    Greet();
    co_await Stage->Show(data.stageReached, data.currentChapter, data.isWin);
    co_await YouBeat->Show(data.currentChapter, data.stageReached);
    if (data.isNewBest) ShowNewBest();
    canCollect = true;
    co_await PickedItems->Show(data.coins, data.keys, data.pickedDrop);
    hint->SetActive(true);
}

void LevelEndPopup::HandleCollect() {
    if (!canCollect) return;
    auto answer = std::exchange(closeCallback, {});
    if (!answer) return;
    Runtime::SoundsManager().UI.PlayCollectButtonClick();
    answer(AfterLevelCompleteAction::collect);
}

void LevelSuccessPopup::Greet() {
    Runtime::SoundsManager().UI.PlayJingleVictory();
}

void LevelFailedPopup::ShowNewBest() {
    newBest->Owner().SetActive(true);
    PunchScale(newBest->Owner(), glm::vec3(0.2f), 0.3f);
}

std::string GameSceneManager::ShowLevelCompletePopup(const LevelCompleteData& data,
                                                     std::function<void(AfterLevelCompleteAction)> callback) {
    std::string scene = data.isWin ? "LevelSuccess" : data.isAllowRevive ? "Revive" : "LevelFailed";
    OpenPopup<ILevelCompletePopup>(scene, [&](ILevelCompletePopup& popup) { popup.Show(data, std::move(callback)); });
    return scene;
}
