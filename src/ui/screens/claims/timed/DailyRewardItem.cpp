/*
 * Shows one day of the daily rewards with its cards and its state. Build fills the cards and keeps
 * pointers to the current step and to whether its reward is available. UpdateAvailability derives
 * the state from both, but nothing here subscribes to them, so it has to be called again when
 * either changes.
 */
#include "ui/screens/claims/timed/DailyRewardItem.h"

#include "meta/rewards/ResourceReward.h"

// Turns channels from 0 to 255 into the range 0 to 1, so 93 becomes about 0.36.
static Colour DayColour(int red, int green, int blue, int alpha) {
    return {float(red) / 255, float(green) / 255, float(blue) / 255, float(alpha) / 255};
}
static const Colour regularBgColor = DayColour(65, 52, 66, 255), activeBgColor = DayColour(93, 79, 94, 255);
static const Colour regularInnerBorderColor = DayColour(255, 255, 255, 0);
static const Colour activeInnerBorderColor = DayColour(255, 255, 255, 25);

void DailyRewardItem::Build(int index, const ReactiveProperty<int>& currentStep,
                            const ReactiveProperty<bool>& available, const RewardElementBalanceData& element) {
    // Goes through a copy of the list, because destroying a card may change the children during
    // the loop.
    for (auto* card : std::vector(cardContainer->Children())) card->Destroy();
    id = index;
    rewardModel = ResourceReward::GenerateFromRewardElementBalanceData(element);
    for (auto& item : rewardModel) prefs->Make(*item, *cardContainer);
    // Only the addresses are kept, so both properties must live at least as long as this item is
    // updated.
    currentStepIndexProp = &currentStep;
    isAvailableProp = &available;
    dayIndex->SetParameter("DAY_NUMBER", std::to_string(index + 1));
    UpdateAvailability();
}

void DailyRewardItem::UpdateAvailability() {
    // At step 2, the days with id 0 and 1 are claimed, id 2 is active if its reward is available,
    // and id 3 still waits.
    bool isClaimed = id < currentStepIndexProp->Value();
    statusClaimed->SetActive(isClaimed);
    faded->opacity = isClaimed ? 0.4f : 1;

    bool isActive = id == currentStepIndexProp->Value() && isAvailableProp->Value();
    // The button, glow and colours are touched only when the day becomes active or stops being so,
    // which saves building the background anew on each call.
    if (std::exchange(lastIsActive, isActive) == isActive) return;
    claimButton->SetActive(isActive);
    glow->SetActive(isActive);
    bg->backgroundColor = bg->foregroundColor = isActive ? activeBgColor : regularBgColor;
    bg->SetInnerBorderColor(isActive ? activeInnerBorderColor : regularInnerBorderColor);
    bg->Build();
}
