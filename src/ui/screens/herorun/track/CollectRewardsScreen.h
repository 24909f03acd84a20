#pragma once

#include "engine/world/Template.h"
#include "ui/screens/herorun/track/ProgressRewardItem.h"

/// The rewards of a hero run that is over, in columns. The player takes them one by one, or all at once.
class CollectRewardsScreen : public Component {
public:
    void Build();
    void HandleItemClick(const HeroRunRewardModel&, ProgressRewardItem& tapped);
    void HandleClaimAllClick();

    void OnCreate() override;
    void OnStart() override;

private:
    void UpdateViews();

    std::vector<Ref<Object>> containers;
    std::shared_ptr<Template> fabItem;
    Ref<Button> claimAllButton;

    std::vector<Ref<ProgressRewardItem>> views;

public:
    FIELDS(CollectRewardsScreen, containers, fabItem, claimAllButton)
};
