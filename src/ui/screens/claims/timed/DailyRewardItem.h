#pragma once

#include "core/events/ReactiveProperty.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/widgets/shapes/RadialRect.h"

struct RewardElementBalanceData;

/// One day in the list of daily rewards.
class DailyRewardItem : public Component {
public:
    Signal<RewardList> OnClaimClick;

    void Build(int index, const ReactiveProperty<int>& currentStep, const ReactiveProperty<bool>& available,
               const RewardElementBalanceData&);
    void UpdateAvailability();
    void HandleClaimClick() { OnClaimClick.Raise(rewardModel); }

private:
    Ref<Text> dayIndex;
    Ref<Object> claimButton, statusClaimed, cardContainer;
    Ref<Object> glow;      // a glow around the day whose reward can be claimed
    Ref<FadeGroup> faded;  // dims the day once its reward is claimed
    Ref<RadialRect> bg;
    std::shared_ptr<RewardPreviews> prefs;

    const ReactiveProperty<int>* currentStepIndexProp = nullptr;
    const ReactiveProperty<bool>* isAvailableProp = nullptr;
    int id = 0;
    bool lastIsActive = false;
    RewardList rewardModel;

public:
    FIELDS(DailyRewardItem, dayIndex, claimButton, statusClaimed, cardContainer, glow, faded, bg, prefs)
    CALLS(HandleClaimClick)
};
