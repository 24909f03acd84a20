#pragma once

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/LinearLayout.h"
#include "ui/screens/claims/goals/StageRewardElement.h"
#include "ui/screens/claims/goals/StageRewardReward.h"

/// The colours of the background behind the markers.
struct StageRewardsMaterial {
    Colour colour, bottom;
    FIELDS(StageRewardsMaterial, colour, bottom)
};

/// The stage rewards of the normal or the hard mode, whichever the player is in: the previous reward, the selected one
/// with its contents, and the next ones.
class StageRewardsPopup : public Component {
public:
    void HandleClose();
    void HandleClaim();
    /// Whether all stage rewards of this mode are claimed.
    static bool IsFinish();

    void OnCreate() override;
    void OnStart() override;

private:
    void LayoutJobOnStart();
    void NormalizeScene();
    void ShowAll();
    void UpdateTexts();
    void FillElements();
    void FillModelSafe(int localIndex, int modelIndex, bool isSelected);
    void ShowReward();
    void UpdateElementsSelected();
    void AnimateGoNextStage(std::function<void()> callback);
    void MoveFirstToTheEnd();

    std::vector<Ref<StageRewardElement>> stageRewardElements;
    Ref<StageRewardReward> rewardView;
    Ref<Button> claimButton, closeButton;
    Ref<Text> condition0Label;
    Ref<Rectangle> container;
    Ref<RowLayout> horizontalLayoutGroup;
    Ref<Image> background;
    Ref<Object> allTaken;  // a sign over the last reward, shown when all rewards are claimed
    StageRewardsMaterial normalModeMaterial, hardModeMaterial;

    // The markers' positions, from left to right. Before them comes the one to which the first marker slides away.
    std::vector<glm::vec2> initPositions;
    std::optional<int> lastSelectedIndex;
    bool isCollecting = false;

public:
    FIELDS(StageRewardsPopup, stageRewardElements, rewardView, claimButton, condition0Label, container,
           horizontalLayoutGroup, closeButton, background, allTaken, normalModeMaterial, hardModeMaterial)
};
