#include "ui/screens/herorun/heroes/EventHeroPreviewLarge.h"

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "meta/events/GameEventsModule.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/herorun/HeroRunTexts.h"
#include "ui/widgets/buttons/ButtonWarning.h"
#include "ui/widgets/layouts/RectTransformExtensions.h"

void EventHeroPreviewLarge::OnCreate() {
    disposables += selectButton->onClick.Subscribe([this] { HandleSelect(); });
    disposables += rerollButton->onClick.Subscribe([this] { HandleReroll(); });
    disposables += reviveButton->onClick.Subscribe([this] { HandleRevive(); });
    disposables += rentButton->onClick.Subscribe([this] { HandleRent(); });
}

void EventHeroPreviewLarge::OnEnable() {
    if (heroModel) UpdateView();  // starts the countdown again, since disabling this object has ended it
}

void EventHeroPreviewLarge::Build(int slot, HeroRunHeroModel& model) {
    id = slot;
    heroModel = &model;
    auto& module = GameServices::HeroRun();
    auto update = [self = Ref<EventHeroPreviewLarge>(this)](auto&&...) {
        if (self) self->UpdateView();
    };
    subscriptions.Dispose();
    subscriptions += model.HeroName.Subscribe(update);
    for (auto* flag : {&model.IsHeroAllowed, &model.IsAlive, &module.IsEventActive})
        subscriptions += flag->Subscribe(update);
    for (auto* change : {&module.OnGameStart, &module.OnRecordChange, &Runtime::ResourceSettings().gems->OnUpdate})
        subscriptions += change->Subscribe(update);
    subscriptions += module.OnSelectedHeroChange.Subscribe(update);
    UpdateView();
}

void EventHeroPreviewLarge::UpdateView() {
    countdownCoroutine.Dispose();
    ShowHero();
    bool canReRoll = GameServices::HeroRun().ReRollAllAllowed(), isAllowed = heroModel->IsHeroAllowed.Value();
    bool canRevive = !canReRoll && isAllowed && !heroModel->IsAlive.Value();
    RectTransformExtensions::SetRight(*selectedText, canReRoll ? offsetRightExtra : offsetRightNormal);
    rerollButtonContainer->SetActive(canReRoll);
    rentButtonContainer->SetActive(!isAllowed);  // also beside the re-roll, or new players couldn't begin
    reviveButtonContainer->SetActive(canRevive);
    reviveCounterContainer->SetActive(canRevive);
    readySign->SetActive(isAllowed && !canRevive && !canReRoll);  // there is enough to see beside the dice
    if (canRevive && Owner().IsActive()) countdownCoroutine += Run(CountdownCoroutine());
}

void EventHeroPreviewLarge::ShowHero() {
    auto& name = heroModel->HeroName.Value();
    bool isAllowed = heroModel->IsHeroAllowed.Value(), isSelected = id == GameServices::HeroRun().SelectedHeroIndex();
    heroPreview->Build({.heroName = name,
                        .showLevel = isAllowed,
                        .grayscaleBg = !isAllowed || !heroModel->IsAlive.Value(),
                        .grayscalePreview = !isAllowed});
    selectedText->Owner().Find<Text>()->SetValue(HeroLocalizeFormatter::GetHeroName(name));
    selectedBackgroundContainer->SetActive(isSelected);
    selectedSign->SetActive(isSelected);
    lockedSign->SetActive(!isAllowed);
}

/// Counts down to the hero's revival. The price for reviving the hero at once falls with the time left, so it is
/// updated too.
Routine EventHeroPreviewLarge::CountdownCoroutine() {
    while (heroModel->ReviveTimeLeft() > EventSpan()) {
        reviveCountdownText->SetValue(HeroRunTexts::HoursAndMinutes(heroModel->ReviveTimeLeft(), hourMinKey));
        revivePrice->SetText(std::to_string(heroModel->RevivePrice()));
        reviveButton->Owner().Find<ButtonWarning>()->SetIsWarning(!heroModel->CanPurchaseRevive());
        co_await RealSeconds(5);
    }
    reviveCounterContainer->SetActive(false);
}

void EventHeroPreviewLarge::Cheer() {
    Runtime::SoundsManager().PlaySoundByName("HeroAppears");
    // The card begins as narrow as its edge. It turns to the front when the popup that asked for confirmation has
    // closed.
    heroPreview->Owner().SetLocalScale({0.1f, 1.15f, 1});
    ScaleTo(heroPreview->Owner(), 1, 0.5f).Ease(Ease::OutBack).Delay(0.15f);
}
