/*
 * Leads the player through the result of a battle as a chain of callbacks: fade in, greeting,
 * stage, comparison, picked items, and then closing. Each step starts the next when it is done, so
 * a step that drops its callback would stop the chain. The answer for the caller is kept in
 * `afterLevelCompleteAction` until Close hands it over. The popups for a win and a defeat change
 * the greeting, and the one for a defeat also the data and the sign for a new best.
 */
#include "ui/screens/levelend/LevelEndPopup.h"

#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "meta/rewards/BattleReward.h"
#include "sound/SoundsManager.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float resultFadeSeconds = 0.2f;

// ---- the steps of the result, one after another

void LevelEndPopup::Show(const LevelCompleteData& result, std::function<void(AfterLevelCompleteAction)> callback) {
    data = result;
    closeCallback = std::move(callback);
    // Set anew on each Show, or an earlier doubled reward would still count in the answer.
    afterLevelCompleteAction = AfterLevelCompleteAction::collect;
    SetNewBest(false);
    Stage->Dispose();
    YouBeat->Dispose();
    PickedItems->Dispose();
    FadeIn([this] {
        Greet();
        Stage->Show(data.stageReached, data.currentChapter, data.isWin, [this] { ShowYouBeat(); });
    });
}

void LevelEndPopup::ShowYouBeat() {
    Runtime::SoundsManager().UI.PlayUIElementAppear();
    YouBeat->Show(data.currentChapter, data.stageReached, [this] { ShowPickedItems(); });
}

void LevelEndPopup::ShowPickedItems() {
    Runtime::SoundsManager().UI.PlayUIElementAppear();
    if (data.isNewBest) SetNewBest(true);
    PickedItems->Show(
        data, [this] { HandleCollect(); }, [this] { OnX2Done(); });
}

void LevelEndPopup::OnX2Done() {
    // Just changes the answer and doubles the reward; the popup stays open until Close delivers
    // the answer.
    afterLevelCompleteAction = AfterLevelCompleteAction::collectX2;
    BattleReward::DoubleKept();
}

void LevelEndPopup::HandleCollect() {
    Runtime::SoundsManager().UI.PlayCollectButtonClick();
    Close();
}

void LevelEndPopup::Close() {
    FadeOut();
    if (closeCallback) closeCallback(afterLevelCompleteAction);
}

void LevelEndPopup::FadeIn(std::function<void()> callback) {
    // FadeOut leaves this group at 0, so without the reset a popup that is shown again would stay
    // invisible.
    windowCanvasGroup->opacity = 1;
    // `fadeInitial` was read in OnCreate, because FadeOut drives the alpha of `fade` to 1.
    OpacityTo(*fade, fadeInitial, resultFadeSeconds).From(0);
    OpacityTo(*mainCanvasGroup, 1, resultFadeSeconds).From(0).OnComplete(std::move(callback));
}

void LevelEndPopup::FadeOut() {
    mainCanvasGroup->opacity = 1;
    OpacityTo(*fade, 1, resultFadeSeconds);
    OpacityTo(*windowCanvasGroup, 0, resultFadeSeconds).From(1);
}

// ---- the popups for a win and for a defeat

void LevelSuccessPopup::Greet() {
    Runtime::SoundsManager().UI.PlayJingleVictory();
}

void LevelFailedPopup::Show(const LevelCompleteData& result, std::function<void(AfterLevelCompleteAction)> callback) {
    // Changes a copy, as the caller's result is const. The base class stores this copy, so every
    // later step sees a defeat without doubling.
    auto lost = result;
    lost.isWin = lost.x2Allowed = false;
    LevelEndPopup::Show(lost, std::move(callback));
}

void LevelFailedPopup::Greet() {
    Runtime::SoundsManager().UI.PlayUIElementAppear();
}

void LevelFailedPopup::SetNewBest(bool state) {
    newBest->Owner().SetActive(state);
    // Transparent in both cases, so that the fade below starts from 0. Show calls this with false,
    // and ShowPickedItems with true if there is a new best.
    newBest->colour.a = 0;
    if (!state) return;
    OpacityTo(*newBest, 1, 0.2f);
    PunchScale(newBest->Owner(), glm::vec3(0.1f), 0.3f).Delay(0.1f);
}

std::string GameSceneManager::ShowLevelCompletePopup(const LevelCompleteData& data,
                                                     std::function<void(AfterLevelCompleteAction)> callback) {
    // A win comes first: if isWin and isAllowRevive are both set, the scene is "LevelSuccess".
    std::string scene = data.isWin ? "LevelSuccess" : data.isAllowRevive ? "Revive" : "LevelFailed";
    // The lambda refers to this function's parameters and moves the callback away, so it must run
    // before the function returns, and no more than once.
    OpenPopup<ILevelCompletePopup>(scene, [&](ILevelCompletePopup& popup) { popup.Show(data, std::move(callback)); });
    return scene;
}
