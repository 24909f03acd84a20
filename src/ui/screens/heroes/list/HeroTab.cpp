#include "ui/screens/heroes/list/HeroTab.h"

#include <algorithm>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/flow/SkipFrames.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/heroes/NewFriend.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"
#include "ui/widgets/layouts/ScrollToCenter.h"

void HeroTab::OnCreate() {
    auto scrollToTop = [this](auto&&...) { ScrollUpTo(1); };
    disposables += Runtime::EventService().Meta.HeroSetAsSelected.Subscribe(scrollToTop);
    disposables += Runtime::EventService().Meta.HeroRankedUp.Subscribe(scrollToTop);
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Build(); });
}

void HeroTab::Build() {
    // Closes the row that the player left open before a battle: from now on, the selected hero is shown above the list.
    if (auto& heroes = Runtime::PlayerSettings(); !heroes.PreviewedCharacter().empty())
        heroes.SetPreviewedCharacter({});
    heroInfo->Build(Runtime::PlayerState().character);
    heroAbilityInfo->Build(Runtime::PlayerState().character);
    heroList->UpdateView();
    heroList->initialized = true;
}

void HeroTab::ScrollUpTo(float end) {
    TweenBetween(*this, scroll->Normalized().y, std::clamp(end, 0.f, 1.f), 0.3f, [this](float up) {
        scroll->SetNormalized({0, up});
    });
}

void HeroTab::WelcomeNewFriend() {
    auto* tutorials = TutorialService::Find();
    if (!tutorials || !tutorials->anyTutorialPlay()) ShowNewFriend();
}

/// Waits until Build has closed all rows, and until the layout has placed them. Then scrolls just so far that the tabs
/// don't cover the row: farther down, the list would slide over the picture of the hero above it.
Routine HeroTab::OpenRowOfNewFriend() {
    constexpr float heightOfTabs = 0.12f;  // with a gap; a part of the screen's height
    co_await SkipFrames(2);
    auto hero = NewFriend::Next();
    auto* row = hero.empty() ? nullptr : heroList->OpenRow(hero);
    if (!row) co_return;
    float covered = heightOfTabs - CanvasPositioningExt::GetRect(Rectangle::On(row->Owner())).at.y;
    if (covered > 0)
        ScrollUpTo(scroll->Normalized().y -
                   NormalizeScrollDistance(*scroll, 1, covered * Rectangle::On(Owner()).Size().y));
}
