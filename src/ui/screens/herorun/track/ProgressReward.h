#pragma once

#include <map>

#include "engine/world/Template.h"
#include "ui/screens/herorun/track/ProgressRewardItem.h"
#include "ui/screens/herorun/track/ProgressRewardMarks.h"

/// The hero run's rewards along a bar that is filled as far as the player has come. The rewards are evenly spaced,
/// however many sections lie between them.
class ProgressReward : public Component {
public:
    void Build();
    /// The position on the bar that belongs to a number of sections.
    float GetOffsetDistance(int section) const;
    void HandleRewardClick(const HeroRunRewardModel&, ProgressRewardItem& tapped);

    void OnStart() override;

private:
    void Clear();
    void AddEntry(const HeroRunRewardModel&, float x);
    void AddFills(float progress);
    void ScrollTo(float x);

    std::shared_ptr<Template> fabRewardIcon, fabMileStone, fabFill;
    Ref<Object> fillContainer, itemsContainer;
    Ref<Rectangle> barRect, mainRect;
    float milestoneDistance = 184, firstMilestoneDistance = 184, padding = 70;

    std::vector<Ref<ProgressRewardItem>> rewardItems;
    std::vector<Ref<ProgressRewardMilestone>> milestoneItems;
    std::vector<Ref<ProgressFill>> fills;
    std::vector<std::pair<int, float>> offsetMap;  // numbers of sections, each with its position on the bar
    std::map<int, float> worldStart, worldEnd;

public:
    FIELDS(ProgressReward, fabRewardIcon, fabMileStone, fabFill, fillContainer, itemsContainer, barRect, mainRect,
           milestoneDistance, firstMilestoneDistance, padding)
};
