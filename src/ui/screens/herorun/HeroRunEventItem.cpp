#include "ui/screens/herorun/HeroRunEventItem.h"

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/time/Scheduler.h"
#include "engine/ui/Rectangle.h"
#include "meta/events/GameEventsModule.h"

void HeroRunEventItem::OnCreate() {
    rect = &Rectangle::On(Owner());
}

void HeroRunEventItem::OnStart() {
    if (!GameServices::HeroRun().IsTurnedOn()) return Owner().SetActive(false);
    Build();
    UpdateEveryMinute();
}

void HeroRunEventItem::Build() {
    constexpr float closedHeight = 504, openHeight = 668;
    auto& module = GameServices::HeroRun();
    currentState = HeroRunTexts::State();
    rect->SetLength(1, currentState == EventStates::InProgress ? openHeight : closedHeight);
    notStartStateView->SetActive(currentState == EventStates::NotStarted);
    inProgressStateView->SetActive(currentState == EventStates::InProgress);
    endStateView->SetActive(currentState == EventStates::End);
    for (std::size_t i = 0; i < std::min(heroViews.size(), module.heroModels().size()); ++i)
        heroViews[i]->Build(int(i), *module.heroModels()[i]);
    UpdateTimeTexts();
}

void HeroRunEventItem::UpdateTimeTexts() {
    auto& text = currentState == EventStates::End          ? endTime
                 : currentState == EventStates::InProgress ? inProgressTime
                                                           : notStartTime;
    auto words = HeroRunTexts::Countdown(currentState);
    words[words.find(" <")] = '\n';  // puts the time on a line of its own, since the banner is narrow
    text->SetValue(words);
}

void HeroRunEventItem::UpdateEveryMinute() {
    unsubscribeUpdate.Dispose();
    unsubscribeUpdate += Scheduler::AfterRealtime(1000, [self = Ref<HeroRunEventItem>(this)] {
        if (!self) return;
        self->Build();
        self->UpdateEveryMinute();
    });
}

void HeroRunEventItem::HandleOpenEventPage() {
    GameSceneManager::OpenHeroRunEventPopup();
}
