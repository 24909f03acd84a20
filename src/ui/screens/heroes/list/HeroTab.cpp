#include "ui/screens/heroes/list/HeroTab.h"

#include <algorithm>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/flow/SkipFrames.h"
#include "engine/world/Scenes.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/menu/MainSceneController.h"
#include "ui/widgets/layouts/ScrollToCenter.h"

void HeroTab::OnCreate() {
    auto scrollToTop = [this](auto&&...) { ScrollUpTo(1); };
    disposables += Runtime::EventService().Meta.HeroSetAsSelected.Subscribe(scrollToTop);
    disposables += Runtime::EventService().Meta.HeroRankedUp.Subscribe(scrollToTop);
    disposables += Runtime::EventService().Meta.SetHeroPreview.Subscribe([this](auto& hero) { MakeRoomFor(hero); });
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Build(); });
}

void HeroTab::Build() {
    // Closes the row that the player left open: from now on, the selected hero is shown above the list.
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

void HeroTab::RankUpShown() {
    if (heroInfo->CanBuyTokens())
        return Engine::Scenes().FindFirst<MainSceneController>()->OpenShopAtSection(ShopCategory::Chests);
    if (auto* row = heroList->RowOf(heroInfo->Shown())) row->RankUp();
}

/// The button for that is in his row, so the page opens it. Empty if there is nobody.
static std::string HeroWhoCanJoinOrRankUp() {
    if (auto hero = NewFriend::Next(); !hero.empty()) return hero;
    auto& selected = Runtime::PlayerState().character;
    auto check = Runtime::PlayerSettings().GetCharacterProgression(selected).CanUpgradeRating();
    return check == CanUpgradeRatingResult::Success ? std::string(selected) : "";
}

void HeroTab::OpenFirstRow() {
    if (heroList->initialized) Build();  // otherwise OnStart() does
    auto* tutorials = TutorialService::Find();
    bool isGuided = tutorials && (tutorials->anyTutorialPlay() || tutorials->interruptTutorials());
    if (auto hero = std::exchange(nextHero, {}); !hero.empty())
        Run(OpenRow(hero));
    else if (!isGuided)
        Run(OpenRow(HeroWhoCanJoinOrRankUp()));
}

/// Called when a row is opened. While the page is scrolled, the list covers the buttons of the hero above it. So the
/// page scrolls back to its top if the row can be seen there, and otherwise only as far as the tabs cover the row.
void HeroTab::MakeRoomFor(const std::string& hero) {
    auto* row = IsWorking() ? heroList->RowOf(hero) : nullptr;
    if (!row) return;
    auto& page = Rectangle::On(Owner());
    float covered =
        TransformBoundsTo(tabs.Get(), page).End().y - TransformBoundsTo(&Rectangle::On(row->Owner()), page).at.y;
    float end = scroll->Normalized().y - NormalizeScrollDistance(*scroll, 1, covered);
    if (end >= 1 || covered > 0) ScrollUpTo(end);
}

/// Waits until Build has closed all rows, and until the layout has placed them.
Routine HeroTab::OpenRow(std::string hero) {
    co_await SkipFrames(2);
    if (!hero.empty()) Runtime::PlayerSettings().SetPreviewedCharacter(hero);
}
