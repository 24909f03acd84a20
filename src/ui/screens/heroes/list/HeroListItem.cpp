/*
 * Runs one row of the hero list: its state, its preview toggle, and the buttons to select the hero
 * or raise its rank. Build() ties the row to a hero and subscribes to events, each of which
 * redraws the whole row from the hero's progression. The buttons change nothing in the row
 * themselves; they call the player's settings or send an intent.
 */
#include "ui/screens/heroes/list/HeroListItem.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "ui/screens/heroes/AskForCoins.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/heroes/cards/HeroTabButtonNotificationController.h"
#include "ui/screens/heroes/list/ReportIfRaised.h"
#include "ui/screens/popups/Refusal.h"
#include "ui/widgets/buttons/ButtonType.h"

using RankCheck = CanUpgradeRatingResult;

void HeroListItem::OnCreate() {
    previewButton->onClick.Subscribe([this] { TogglePreview(); });
    selectButton->onClick.Subscribe([this] { Select(); });
    rankUpButton->onClick.Subscribe([this] { RankUp(); });
    rankUpButton->onRefused.Subscribe([this] { RankUp(); });  // tells what is missing
}

CharacterProgression& HeroListItem::Progression() const {
    return Runtime::PlayerSettings().GetCharacterProgression(heroName);
}

void HeroListItem::Build(const std::string& hero) {
    // Stores the new name and compares the old one in a single step, so the calls below already
    // work with the new hero. Building the same hero again skips the subscriptions and only
    // refreshes.
    if (std::exchange(heroName, hero) != hero) {
        rankIndicator->SetMaxRank(Progression().MaxRating());
        Subscribe();
    }
    Refresh();
}

/// Listens to changes of all heroes, since the upgrade of another hero spends coins that this one may need.
void HeroListItem::Subscribe() {
    // Without this, a row given another hero would keep its old subscriptions and refresh twice
    // for each event.
    subscriptions.Dispose();
    // Takes any arguments, because the signals pass different ones and a refresh needs none of
    // them.
    auto refresh = [this](auto&&...) {
        if (IsWorking()) Refresh();  // a hidden row is refreshed by the list when it is shown again
    };
    auto& meta = Runtime::EventService().Meta;
    subscriptions += meta.SetHeroPreview.Subscribe(refresh);
    subscriptions += meta.HeroSetAsSelected.Subscribe(refresh);
    subscriptions += meta.HeroRankedUp.Subscribe(refresh);
    subscriptions += meta.HeroLeveledUp.Subscribe(refresh);
    subscriptions += Runtime::ResourceSettings().coins->OnUpdate.Subscribe(refresh);
    subscriptions += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe(refresh);
}

// ---- updating the row

void HeroListItem::Refresh() {
    auto& hero = Progression();
    bool isOpen = hero.isOpen(), isAtTop = hero.CanUpgradeRating() == RankCheck::AlreadyMaxRating;
    nameText->SetValue(HeroLocalizeFormatter::GetHeroName(heroName));
    selectedSignContainer->SetActive(hero.isSelected);
    lockedSignContainer->SetActive(!isOpen);
    rankIndicator->SetCurrentRank(hero.rating.Value());
    // The flags are, in order: show the level, grey background, grey picture. An open hero has its
    // level and full colour, a locked one no level and no colour.
    heroPreview->Build({heroName, isOpen, !isOpen, !isOpen});
    maxRatingSignContainer->SetActive(isAtTop);
    progressBar->Owner().SetActive(!isAtTop);
    // At the top rank there is no next price to fill the bar towards, so it is hidden and not set.
    if (!isAtTop) {
        progressBar->SetMaxValue(hero.PartsToNextRating());
        progressBar->SetCurrentValue(ToInt(Runtime::ResourceSettings().MagicParts(heroName).Value()));
    }
    ShowButtons();
    notificationIcon->SetActive(HeroTabButtonNotificationController::ShouldDrawBadgeForHero(heroName));
}

void HeroListItem::ShowButtons() {
    auto& hero = Progression();
    highlightedState->SetActive(hero.isPreviewed);
    // The buttons of a closed row are not updated. They are set when the row is refreshed as the
    // previewed one.
    if (!hero.isPreviewed) return;
    selectButton->Owner().SetActive(hero.isOpen() && !hero.isSelected);
    ShowRankUpButton();
}

/// A new rank costs parts of the hero and coins, but the button has space for one price: the parts while the player
/// lacks them, then the coins.
void HeroListItem::ShowRankUpButton() {
    auto& hero = Progression();
    auto check = hero.CanUpgradeRating();
    rankUpButton->Owner().SetActive(check != RankCheck::AlreadyMaxRating);
    if (check == RankCheck::AlreadyMaxRating) return;
    // With parts missing, the parts are shown. With enough parts and a price of 500 coins, 500 and
    // the coin are shown. If the rank costs 0 coins, the parts stay, so that the button never
    // offers a price of 0.
    bool lacksParts = check == RankCheck::NotEnoughParts, showsParts = lacksParts || hero.ExpToNextRating() < 1;
    rankUpWarning->SetIsWarning(check != RankCheck::Success);
    // Missing coins do not block the button, since RankUp() can then ask for them. Missing parts
    // do, and a tap is answered through `onRefused`.
    rankUpButton->interactable = !lacksParts;
    rankUpButton->Owner().Find<ButtonType>()->SetType(lacksParts ? ButtonTypeInternal::Regular
                                                                 : ButtonTypeInternal::Action);
    rankUpPrice->SetText(std::to_string(showsParts ? hero.PartsToNextRating() : hero.ExpToNextRating()));
    rankUpIcon->SetSprite(showsParts ? partIcon : coinIcon, false);
    // Unlocking is the same operation as ranking up, so just the label differs.
    rankUpPrefix->SetTerm(hero.isOpen() ? "heroes.rank_up" : "heroes.unlock");
}

// ---- the row's buttons

void HeroListItem::TogglePreview() {
    // A second tap on the open row passes an empty name, which closes it.
    Runtime::PlayerSettings().SetPreviewedCharacter(Progression().isPreviewed ? "" : heroName);
}

void HeroListItem::Select() {
    Runtime::PlayerSettings().SetCharacter(heroName);
    // Closes the row once its hero is selected.
    Runtime::PlayerSettings().SetPreviewedCharacter({});
}

void HeroListItem::RankUp() {
    auto& hero = Progression();
    // Handles taps on the usable and on the blocked button alike. Missing parts end in a message,
    // missing coins in a request for them, and other results need nothing more here.
    auto result = ReportIfRaised(hero.UpgradeRatingIntent());
    if (result == RankCheck::NotEnoughParts) ShowRefusal("heroes.not_enough_tokens");
    if (result != RankCheck::NotEnoughSoft) return;
    AskForCoins(*this, CoinsMissingFor(hero.ExpToNextRating()), [&hero] {
        // The state may have changed since the request was opened, so the rank is checked again
        // before the intent is sent.
        if (hero.CanUpgradeRating() == RankCheck::Success) ReportIfRaised(hero.UpgradeRatingIntent());
    });
}
