#include "ui/screens/herorun/heroes/EventHeroPreviewSmall.h"

#include "engine/world/Object.h"
#include "meta/events/HeroRunHeroModel.h"
#include "ui/screens/herorun/HeroRunTexts.h"

void EventHeroPreviewSmall::Build(int, const HeroRunHeroModel& model) {
    heroModel = &model;
    UpdateView();
}

void EventHeroPreviewSmall::UpdateView() {
    bool isAllowed = heroModel->IsHeroAllowed.Value(), isAlive = heroModel->IsAlive.Value();
    heroPreview->Build({.heroName = heroModel->HeroName.Value(),
                        .showLevel = false,
                        .grayscaleBg = !isAllowed || !isAlive,
                        .grayscalePreview = !isAllowed});
    if (isAlive)
        reviveCounterContainer->SetActive(false);
    else if (isAllowed)
        UpdateCountdown();
}

void EventHeroPreviewSmall::UpdateCountdown() {
    auto left = heroModel->ReviveTimeLeft();
    reviveCounterContainer->SetActive(left > EventSpan());
    reviveCountdownText->SetValue(HeroRunTexts::HoursAndMinutes(left, hourMinKey));
}
