/*
 * Runs the popup of stage rewards with a fixed set of markers that are used again and again. Place
 * 0 shows the reward before the focused one, place 1 the focused one, and the rest those that
 * follow. HandleClaim claims and lets rewardView play the animation, after which
 * AnimateGoNextStage slides the markers one place to the left, moves the first to the end and
 * fills all of them anew. isCollecting holds back a full refresh from the claim until ShowReward.
 */
#include "ui/screens/claims/goals/StageRewardsPopup.h"

#include <algorithm>

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "engine/ui/Ui.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/widgets/WidgetMoves.h"

void GameSceneManager::OpenStageRewardsPopup() {
    if (GameServices::StageRewards().IsModuleTurnedOn()) OpenPopup<StageRewardsPopup>("StageRewards");
}

void StageRewardsPopup::OnCreate() {
    disposables += closeButton->onClick.Subscribe([this] { HandleClose(); });
}

/// If the player closes the popup during a claim, the contents of the claimed chest are still shown.
void StageRewardsPopup::HandleClose() {
    // The reward is taken out when the lambda is made, before the popup closes, so the claim
    // animation can no longer open the same chest.
    Owner().Find<Popup>()->Close([bundle = rewardView->TakeCollected()] {
        if (bundle) VisualizeClaimHelper::RevealChest(*bundle, {});
    });
}

// The order matters: the positions are read first, then NormalizeScene hides all markers, and
// ShowAll makes those visible again that have a reward.
void StageRewardsPopup::OnStart() {
    LayoutJobOnStart();
    NormalizeScene();
    ShowAll();
    disposables += claimButton->onClick.Subscribe([this] { HandleClaim(); });
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] {
        if (!isCollecting) ShowAll();  // during a claim, the new state is shown at the claim's end
    });
}

/// The layout places the markers once; after that, only animations move them.
void StageRewardsPopup::LayoutJobOnStart() {
    horizontalLayoutGroup->SetEnabled(true);
    Engine::Ui().layouts.Arrange(*container);
    horizontalLayoutGroup->SetEnabled(false);
    for (auto& marker : stageRewardElements) initPositions.push_back(Rectangle::On(marker->Owner()).Position());
    // Needs at least two markers, since at() throws for a missing one. The distance between the
    // first two gives the extra place on the left: with markers at 100 and 300 it lies at -100.
    float horizontalDelta = std::abs(initPositions.at(0).x - initPositions.at(1).x);
    initPositions.insert(initPositions.begin(), initPositions[0] - glm::vec2(horizontalDelta, 0));
}

void StageRewardsPopup::NormalizeScene() {
    // The order among the siblings decides a marker's place. After MoveFirstToTheEnd, this sort
    // brings the list in line with it.
    std::ranges::sort(stageRewardElements, {}, [](auto& marker) { return marker->Owner().SiblingIndex(); });
    for (int index = 0; auto& marker : stageRewardElements) {
        marker->Owner().name = "Elem# " + std::to_string(index++);
        marker->Owner().SetActive(false);
    }
}

// ---- showing the rewards

void StageRewardsPopup::ShowAll() {
    UpdateTexts();
    FillElements();
    ShowReward();
    auto& material = Runtime::PlayerState().hardMode.active ? hardModeMaterial : normalModeMaterial;
    background->colour = material.colour;
    background->bottom = material.bottom;
}

void StageRewardsPopup::UpdateTexts() {
    condition0Label->SetValue(
        GameServices::StageRewards().CurrentFocusedStageReward()->StageRewardViewData().conditionLabelMiddle);
}

void StageRewardsPopup::FillElements() {
    int focused = GameServices::StageRewards().CurrentFocusedStageRewardIndex();
    lastSelectedIndex = focused;
    // If reward 4 is focused, the places from 0 on get rewards 3, 4, 5 and so on.
    for (int place = 0; place < int(stageRewardElements.size()); ++place)
        FillModelSafe(place, focused - 1 + place, place == 1);
}

void StageRewardsPopup::FillModelSafe(int localIndex, int modelIndex, bool isSelected) {
    auto& models = GameServices::StageRewards().GetStageRewardModels();
    auto& marker = *stageRewardElements[std::size_t(localIndex)];
    // The cast turns -1 into a huge number, so one comparison rules out both ends: the place
    // before the first reward and those after the last one stay hidden.
    bool exists = std::size_t(modelIndex) < models.size();
    marker.Owner().SetActive(exists);
    if (!exists) return;
    auto& view = models[std::size_t(modelIndex)]->StageRewardViewData();
    marker.SetupView(view.chapterLabel, view.stageLabel, isSelected, modelIndex);
}

bool StageRewardsPopup::IsFinish() {
    return std::ranges::all_of(GameServices::StageRewards().GetStageRewardModels(), &StageRewardModel::IsClaimed);
}

void StageRewardsPopup::ShowReward() {
    isCollecting = false;
    allTaken->SetActive(IsFinish());
    auto model = GameServices::StageRewards().CurrentFocusedStageReward();
    // Passed as a function and not as text, because the view asks again when the language changes.
    auto condition = [model] {
        return IsFinish() ? Engine::Terms().Find("worldmap.comingsoon")
                          : model->StageRewardViewData().conditionLabelLong;
    };
    rewardView->Show(
        model->StageRewardViewData().reward, [model] { return model->CanClaim(); }, condition);
}

// ---- claiming a reward

void StageRewardsPopup::HandleClaim() {
    // Fetched once and kept, because the claim can move the focus to the next reward, while the
    // chest must show the contents of this one.
    auto model = GameServices::StageRewards().CurrentFocusedStageReward();
    if (!model->CanClaim()) return;
    if (auto result = model->ClaimIntent(); !result.Success) return ShowRefusal(NameOf(result.FailReason));
    isCollecting = true;
    // The popup may be closed by the time the chest is done, so the Ref is checked before anything
    // is touched.
    auto goOn = [this, self = Ref<StageRewardsPopup>(this)] {
        if (self) AnimateGoNextStage([this] { ShowReward(); });
    };
    rewardView->ShowCollect(goOn, model->commonRewardModel);
}

void StageRewardsPopup::UpdateElementsSelected() {
    lastSelectedIndex = GameServices::StageRewards().CurrentFocusedStageRewardIndex();
    for (auto& marker : stageRewardElements) marker->UpdateSelected(*lastSelectedIndex);
}

// Selects the new marker, slides all markers and swaps the condition's text. The callback comes
// last, when the markers are back in order and filled.
void StageRewardsPopup::AnimateGoNextStage(std::function<void()> callback) {
    constexpr float seconds = 0.3f, half = seconds / 2;
    auto old = lastSelectedIndex;
    UpdateElementsSelected();
    // If the focus stayed where it was, there is nowhere to slide to, and the contents are
    // refreshed at once.
    if (lastSelectedIndex == old) return callback();

    Sequence slide(*this);
    // Because of the extra place at the front, initPositions[i] lies one place to the left of
    // marker i. Marker 0 slides out to the extra place and marker 1 takes the place of marker 0.
    for (std::size_t i = 0; i < stageRewardElements.size(); ++i)
        slide.Insert(0, SlideTo(Rectangle::On(stageRewardElements[i]->Owner()), 0, initPositions[i].x, seconds));
    // The text changes after 0.15 seconds, when the label is fully faded out, and fades in again
    // during the second half.
    slide.Insert(0, OpacityTo(*condition0Label, 0, half))
        .CallAt(half, [this] { UpdateTexts(); })
        .Insert(half, OpacityTo(*condition0Label, 1, half))
        .Call([this, callback] {
            // Has to come before FillElements, which assigns the rewards by the markers' order in
            // the list.
            MoveFirstToTheEnd();
            FillElements();
            callback();
        })
        .Ease(Ease::InCirc);
}

void StageRewardsPopup::MoveFirstToTheEnd() {
    auto& first = stageRewardElements.front()->Owner();
    // The first marker jumps to the place on the far right that the slide has left free.
    Rectangle::On(first).SetPosition(initPositions.back());
    first.SetSiblingIndex(int(container->Owner().Children().size()) - 1);
    NormalizeScene();
}
