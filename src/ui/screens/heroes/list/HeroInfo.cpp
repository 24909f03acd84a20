/*
 * Shows one hero's name, picture, rank, level, stats and upgrade button, and handles the upgrade.
 * Build() chooses the hero; events then update the parts they concern, always through
 * `currentHeroName`. A tap on the button sends an upgrade intent, and the numbers change when the
 * level-up event comes back, with an animation. A running animation is completed before another
 * hero, level or rank is shown.
 */
#include "ui/screens/heroes/list/HeroInfo.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/heroes/AskForCoins.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/heroes/list/ReportIfRaised.h"

void HeroInfo::OnCreate() {
    upgradeButton->onClick.Subscribe([this] { Upgrade(); });
    auto& meta = Runtime::EventService().Meta;
    disposables += meta.HeroRankedUp.Subscribe([this](auto& hero, int) { RankedUp(hero); });
    disposables += meta.HeroLeveledUp.Subscribe([this](auto& hero, int level) { LeveledUp(hero, level); });
    disposables += meta.SetHeroPreview.Subscribe([this](auto& hero) { Build(hero); });
    disposables += meta.HeroSetAsSelected.Subscribe([this](auto&, auto& hero) {
        if (hero == currentHeroName && IsWorking()) Cheer();
    });
    disposables += Runtime::ResourceSettings().coins->OnUpdate.Subscribe([this] {
        if (!currentHeroName.empty()) ShowUpgradeButton();
    });
    disposables += Engine::Terms().languageChanged.Subscribe([this] {
        if (!currentHeroName.empty()) ShowNameAndClass();
    });
}

void HeroInfo::OnEnable() {
    // Catches up on what happened while the panel was hidden, since LeveledUp() ignores events
    // then.
    if (!currentHeroName.empty()) Refresh();
}

CharacterProgression& HeroInfo::Progression() const {
    return Runtime::PlayerSettings().GetCharacterProgression(currentHeroName);
}

void HeroInfo::Build(const std::string& hero) {
    if (hero.empty()) return;
    upgradeSequence.Complete();  // otherwise this animation would write the previous hero's numbers over the new hero's
    // For the same hero, the picture does not flip again and just the numbers are refreshed.
    if (hero != currentHeroName) {
        // Changed only after the animation is completed, because its callbacks find their hero
        // through this name.
        currentHeroName = Runtime::PlayerSettings().GetCharacterProgression(hero).name;
        ShowNameAndClass();
        heroImage->FlipTo(PlayerSettings::GetCharacterAttributes(hero)->preview);
    }
    Refresh();
}

// ---- showing the hero

void HeroInfo::ShowNameAndClass() {
    heroName->SetValue(HeroLocalizeFormatter::GetHeroName(currentHeroName));
    heroClass->SetText(HeroLocalizeFormatter::GetHeroClass(currentHeroName));
    heroRarity->SetQuality(PlayerSettings::GetQuality(currentHeroName));
}

void HeroInfo::Refresh() {
    rankIndicator->SetMaxRank(Progression().MaxRating());
    rankIndicator->SetCurrentRank(Progression().rating.Value());
    ShowLevel();
    ShowUpgradeButton();
    ShowStats();
}

void HeroInfo::ShowLevel() {
    auto& hero = Progression();
    levelProgressBarContainer->SetActive(hero.isOpen());
    // A locked hero shows this sign only while parts are missing. Once there are enough, both the
    // sign and the level bar are hidden.
    findTokensSignContainer->SetActive(!hero.isOpen() &&
                                       hero.CanUpgradeRating() == CanUpgradeRatingResult::NotEnoughParts);
    if (!hero.isOpen()) return;
    levelProgressBar->SetMaxValue(hero.MaxLevel());
    levelProgressBar->SetCurrentValue(hero.level.Value());
}

void HeroInfo::ShowUpgradeButton() {
    auto& hero = Progression();
    // Three cases for an open hero. Below the level cap, the button shows. At level 10 of 10 with
    // rank 3 of 5, the rank-up sign takes its place. At level 10 of 10 with rank 5 of 5, neither
    // shows.
    bool isAtCap = hero.level.Value() == hero.MaxLevel();
    upgradeButtonContainer->SetActive(hero.isOpen() && !isAtCap);
    rankUpSignContainer->SetActive(hero.isOpen() && isAtCap && hero.rating.Value() < hero.MaxRating());
    if (!hero.isOpen() || isAtCap) return;
    auto check = hero.CanUpgrade();
    // Missing coins turn on the warning but leave the button usable, since a tap then leads to the
    // request for coins in Upgrade().
    upgradeButton->interactable = check != CanUpgradeHeroResult::CantCauseRatingCup;
    priceWarning->SetIsWarning(check == CanUpgradeHeroResult::NotEnoughCurrency);
    priceText->SetTerm(std::to_string(hero.ExpToNextLevel()));
}

void HeroInfo::ShowStats() {
    // The flag is false while the hero's rank keeps it from gaining a level.
    HeroPanel::ShowStats(currentHeroName, Progression().CanUpgrade() != CanUpgradeHeroResult::CantCauseRatingCup);
}

// ---- upgrades

void HeroInfo::Upgrade() {
    auto& hero = Progression();
    // The intent itself tells whether it succeeded, so there is no check beforehand. Only a lack
    // of coins goes on to the request below.
    if (ReportIfRaised(hero.UpgradeLevelIntent()) != CanUpgradeHeroResult::NotEnoughCurrency) return;
    AskForCoins(*this, CoinsMissingFor(hero.ExpToNextLevel()), [&hero] {
        // Checks again, since level and coins may have changed by the time this runs. `hero` is
        // captured by reference, so the progression has to outlive the request.
        if (hero.CanUpgrade() == CanUpgradeHeroResult::Success) ReportIfRaised(hero.UpgradeLevelIntent());
    });
}

void HeroInfo::LeveledUp(const std::string& hero, int level) {
    if (hero != currentHeroName || !IsWorking()) return;
    // Completes the previous animation first, so that the new one counts on from its numbers.
    upgradeSequence.Complete();
    upgradeSequence = AnimateLevelUp(
        hero, [this] { ShowUpgradeButton(); }, [this, level] { levelProgressBar->SetCurrentValue(level); });
    upgradeSequence.Call([this, level] {
        // Guards against a newer level. If levels 6 and 7 follow each other quickly, the call for
        // 6 already finds 7 and leaves the stats to the later animation.
        if (Progression().level.Value() == level) ShowStats();
    });
}

void HeroInfo::RankedUp(const std::string& hero) {
    if (hero != currentHeroName) return;
    // Must come before Refresh(), or the rest of the animation would write its older numbers over
    // the fresh ones.
    upgradeSequence.Complete();
    Refresh();
}
