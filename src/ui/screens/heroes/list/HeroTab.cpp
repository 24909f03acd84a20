/*
 * Fills the panels and the list from the player's state, at the start and again whenever that
 * state is replaced. It also scrolls to the top after a hero is selected or ranked up, where the
 * result can be seen.
 */
#include "ui/screens/heroes/list/HeroTab.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

void HeroTab::OnCreate() {
    auto scrollToTop = [this](auto&&...) { ScrollToTop(); };
    disposables += Runtime::EventService().Meta.HeroSetAsSelected.Subscribe(scrollToTop);
    disposables += Runtime::EventService().Meta.HeroRankedUp.Subscribe(scrollToTop);
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Build(); });
}

void HeroTab::Build() {
    // Closes the row that the player left open: from now on, the selected hero is shown above the list.
    if (auto& heroes = Runtime::PlayerSettings(); !heroes.PreviewedCharacter().empty())
        heroes.SetPreviewedCharacter({});
    heroInfo->Build(Runtime::PlayerState().character);
    heroAbilityInfo->Build(Runtime::PlayerState().character);
    heroList->UpdateView();
    // Lets the list refresh itself from now on when it is enabled.
    heroList->initialized = true;
}

void HeroTab::ScrollToTop() {
    // Moves from the present position to 1, the top, in 0.3 seconds.
    TweenBetween(*this, scroll->Normalized().y, 1, 0.3f, [this](float up) { scroll->SetNormalized({0, up}); });
}
