#pragma once

#include <optional>

#include "battle/level/result/LevelCompleteData.h"
#include "engine/flow/Sequence.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/worlds/PlanetView.h"
#include "ui/screens/worlds/WorldSky.h"

/// Shows the player's current world as a planet. After a battle, the rewards fly to their counters; after a win, the
/// next planet rolls in and shows its new abilities.
class WorldsChangeController : public Component {
public:
    /// The result of the battle from which the player returns. Set before OnStart, and reset when everything has been
    /// shown.
    std::optional<LevelCompleteData> completeData;

    void ChangeToWorld(int nextWorldIndex, bool saveIndexAsCurrent);
    /// Called when the player has switched between the campaign and hard mode.
    void ToggleHardMode();
    void CheckHardModePopup();
    void HandleOpenWorldsSelectPopup();
    void HandleOpenStageRewards();
    /// For testing: shows again what the current world has unlocked.
    void TestOpenUnlockPopup() { OpenUnlockPopup({}); }

    void OnStart() override;
    void OnDestroy() override;

private:
    Routine Welcome();
    Routine ShowLoot();
    Routine ShowNewWorld();
    Routine ShowUnlockedAbilities();
    bool OpenUnlockPopup(std::function<void()> onClose);

    void InitializeWorlds();
    void FollowReplacedState();
    void AnimateChangeWorlds();
    Sequence RotatePlanetImage(PlanetView&, bool isHidden);
    void AnimateTitle();
    void UpdateHardModeElements(bool animated);
    void UpdateTitle();
    void UpdateTopStageText();
    void StageRewardOnStart();
    void CheckStageRewards();
    void UpdateStageRewardsData();
    const WorldItemView& OnShow() const;
    PlanetView& InFront() const { return imagesHaveRotated ? *worldImageB : *worldImageA; }
    PlanetView& Behind() const { return imagesHaveRotated ? *worldImageA : *worldImageB; }

    Ref<WorldSky> sky;
    Ref<PlanetView> worldImageA, worldImageB;
    float duration = 1, maskStepDuration = 1, maskRotationDuration = 1, twirlDuration = 1, twirlMaxValue = 1;
    Ref<Text> worldName, topStage;
    Ref<Slider> topStageBar;
    Ref<Text> stageRewardCondition;
    Ref<Object> stageRewardButton, stageRewardRedPointer;
    Ref<Object> whileWelcoming;  // an object that is active until everything has been shown; tutorials wait for that
    glm::vec2 maskNormalPosition{0.4f, 0.6f}, maskHiddenPosition{1, 1};

    bool imagesHaveRotated = false;
    int lastViewedWorldIndex = 0, currentWorldIndex = 0;
    int shownWorldIndex = 0;  // the index of the world whose planet is in front or rolling in
    Sequence turning, relighting;
    Disposables unblockInput;

public:
    FIELDS(WorldsChangeController, sky, worldImageA, worldImageB, duration, maskStepDuration, maskRotationDuration,
           twirlDuration, twirlMaxValue, worldName, topStage, topStageBar, maskNormalPosition, maskHiddenPosition,
           stageRewardCondition, stageRewardButton, stageRewardRedPointer, whileWelcoming)
    CALLS(HandleOpenWorldsSelectPopup, HandleOpenStageRewards)
};
