#include "ui/screens/herorun/AttemptInfo.h"

#include "core/GameServices.h"
#include "meta/events/GameEventsModule.h"
#include "ui/screens/herorun/HeroRunTexts.h"

void AttemptItem::Build(bool isActive) {
    img->icon = isActive ? active : empty;
    img->SetNativeSize();
}

void AttemptInfo::OnCreate() {
    constexpr int mostFlags = 20;  // the most that fit into the panel, whatever number the balance has
    maxEnergy = std::clamp(GameServices::HeroRun().EnergyMaxCount(), 0, mostFlags);
    disposables += GameServices::HeroRun().EnergyCount.Subscribe([this](int) { UpdateView(); });
}

void AttemptInfo::OnEnable() {
    UpdateView();  // starts the countdown again, since disabling this object has ended it
}

void AttemptInfo::OnStart() {
    while (std::ssize(views) < maxEnergy) views.push_back(pref->Copy(container.Get()).Find<AttemptItem>());
    for (; std::ssize(views) > maxEnergy; views.pop_back()) views.back()->Owner().Destroy();
    UpdateView();
}

void AttemptInfo::UpdateView() {
    UpdateView(GameServices::HeroRun().EnergyCount.Value());
}

void AttemptInfo::UpdateView(int energy) {
    countdownCoroutine.Dispose();
    for (int i = 0; auto& view : views) view->Build(i++ < energy);
    text->SetTerm("herorun.attempts", {std::to_string(energy)});
    if (energy == 0 && Owner().IsActive()) countdownCoroutine += Run(CountdownCoroutine());
}

/// Counts down to the next attempt. When the attempt arrives, EnergyCount calls UpdateView().
Routine AttemptInfo::CountdownCoroutine() {
    while (GameServices::HeroRun().TimeBeforeNextEnergy() > EventSpan()) {
        auto left = GameServices::HeroRun().TimeBeforeNextEnergy();
        text->SetValue(HeroRunTexts::HoursAndMinutes(left, "herorun.attempts.next"));
        co_await RealSeconds(5);
    }
}
