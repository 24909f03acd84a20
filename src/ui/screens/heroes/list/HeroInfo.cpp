#include "ui/screens/heroes/list/HeroInfo.h"

#include <algorithm>

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "engine/ui/Ui.h"
#include "meta/shop/ShopModule.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/heroes/AskForCoins.h"
#include "ui/screens/heroes/RankBonus.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/screens/heroes/list/HeroListItem.h"
#include "ui/screens/heroes/list/RankCelebration.h"
#include "ui/screens/heroes/list/ReportIfRaised.h"
#include "ui/widgets/texts/StatModifierText.h"

void HeroInfo::OnCreate() {
    upgradeButton->onClick.Subscribe([this] { Upgrade(); });
    selectButton->onClick.Subscribe([this] { HeroListItem::Select(currentHeroName); });
    disposables += Engine::Ui().pointer.held.Subscribe([this](auto& touch) { GoOnSleeping(touch); });
    auto& meta = Runtime::EventService().Meta;
    disposables += meta.HeroRankedUp.Subscribe([this](auto& hero, int rank) { RankedUp(hero, rank); });
    disposables += meta.HeroLeveledUp.Subscribe([this](auto& hero, int level) { LeveledUp(hero, level); });
    disposables += meta.SetHeroPreview.Subscribe([this](auto& hero) { Build(hero); });
    disposables += meta.HeroSetAsSelected.Subscribe([this](auto&, auto& hero) {
        if (!currentHeroName.empty()) ShowSelectButton();
        if (hero == currentHeroName && IsWorking()) Cheer();
    });
    auto showPrices = [this](auto&&...) {
        if (!currentHeroName.empty()) ShowUpgradeButton();
    };
    disposables += Runtime::ResourceSettings().coins->OnUpdate.Subscribe(showPrices);
    disposables += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe(showPrices);
    disposables += Engine::Terms().languageChanged.Subscribe([this] {
        if (!currentHeroName.empty()) ShowNameAndClass();
    });
}

void HeroInfo::OnEnable() {
    if (!currentHeroName.empty()) Refresh();
}

CharacterProgression& HeroInfo::Progression() const {
    return Runtime::PlayerSettings().GetCharacterProgression(currentHeroName);
}

void HeroInfo::Build(const std::string& hero) {
    if (hero.empty()) return;
    upgradeSequence.Complete();  // otherwise this animation would write the previous hero's numbers over the new hero's
    if (hero != currentHeroName) {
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
    ShowSelectButton();
    ShowStats();
}

void HeroInfo::ShowSelectButton() {
    selectButton->Owner().SetActive(Progression().isOpen() && !Progression().isSelected);
}

void HeroInfo::ShowLevel() {
    auto& hero = Progression();
    levelProgressBarContainer->SetActive(hero.isOpen());
    findTokensSignContainer->SetActive(!hero.isOpen() &&
                                       hero.CanUpgradeRating() == CanUpgradeRatingResult::NotEnoughParts);
    if (!hero.isOpen()) return;
    levelProgressBar->SetMaxValue(hero.MaxLevel());
    levelProgressBar->SetCurrentValue(hero.level.Value());
}

void HeroInfo::ShowUpgradeButton() {
    auto& hero = Progression();
    bool isAtCap = hero.level.Value() == hero.MaxLevel();
    upgradeButtonContainer->SetActive(hero.isOpen() && !isAtCap);
    rankUpSignContainer->SetActive(hero.isOpen() && isAtCap && hero.rating.Value() < hero.MaxRating());
    ShowWayToNextRank();
    if (!hero.isOpen() || isAtCap) return;
    auto check = hero.CanUpgrade();
    upgradeButton->interactable = check != CanUpgradeHeroResult::CantCauseRatingCup;
    priceWarning->SetIsWarning(check == CanUpgradeHeroResult::NotEnoughCurrency);
    priceText->SetTerm(std::to_string(hero.ExpToNextLevel()));
}

void HeroInfo::ShowWayToNextRank() {
    auto& hero = Progression();
    if (hero.CanUpgradeRating() != CanUpgradeRatingResult::NotEnoughParts)
        return rankUpReason->SetTerm("heroes.rank_up_first", {std::to_string(hero.ExpToNextRating())});
    const int missing = ToInt(double(hero.PartsToNextRating()) - hero.MagicParts().Value());
    rankUpReason->SetTerm(CanBuyTokens() ? "heroes.buy_tokens" : "heroes.lacks_tokens", {std::to_string(missing)});
}

void HeroInfo::ShowStats() {
    HeroPanel::ShowStats(currentHeroName, Progression().CanUpgrade() != CanUpgradeHeroResult::CantCauseRatingCup);
    int bonus = AttackBonusOfRanks(PlayerSettingsSync(currentHeroName));
    rankBonus->Owner().SetActive(bonus > 0);
    rankBonus->SetValue(StatText(bonus, true));
}

// ---- upgrades

bool HeroInfo::CanBuyTokens() const {
    auto& shop = GameServices::Shop();
    if (!shop.m_shopOpened.Value() || Progression().CanUpgradeRating() != CanUpgradeRatingResult::NotEnoughParts)
        return false;
    return std::ranges::any_of(shop.GetShopItems(), [this](auto& item) {
        auto& offered = item->AvailableModel;
        return item->Category == ShopCategory::Chests && offered.exist.Value() && !offered.purchased.Value() &&
               item->RewardModel.piecesModel.targetHeroName == currentHeroName;
    });
}

/// Whoever buys level after level taps in a rhythm. When his coins run out, further taps in that rhythm must not open
/// the offer of coins, so the button sleeps until his thumb has rested. So does the sign that takes the button's place
/// after the last level: a tap on it buys the next rank.
void HeroInfo::Upgrade() {
    auto& hero = Progression();
    if (ReportIfRaised(hero.UpgradeLevelIntent()) != CanUpgradeHeroResult::NotEnoughCurrency) {
        if (hero.CanUpgrade() == CanUpgradeHeroResult::NotEnoughCurrency) upgradeButton->SleepFor(1.2f);
        return;
    }
    AskForCoins(*this, CoinsMissingFor(hero.ExpToNextLevel()), [&hero] {
        if (hero.CanUpgrade() == CanUpgradeHeroResult::Success) ReportIfRaised(hero.UpgradeLevelIntent());
    });
}

void HeroInfo::GoOnSleeping(const PointerEvent& touch) {
    for (auto* button : {upgradeButton.Get(), rankUpSignContainer->Find<Button>()})
        if (touch.pressed == &button->Owner() && button->IsAsleep()) button->SleepFor(0.8f);
}

void HeroInfo::LeveledUp(const std::string& hero, int level) {
    if (hero != currentHeroName || !IsWorking()) return;
    // Completes the previous animation first, so that the new one counts on from its numbers.
    upgradeSequence.Complete();
    upgradeSequence = AnimateLevelUp(
        hero,
        [this] {
            ShowUpgradeButton();
            rankUpSignContainer->Find<Button>()->SleepFor(1.2f);
        },
        [this, level] { levelProgressBar->SetCurrentValue(level); });
    upgradeSequence.Call([this, level] {
        if (Progression().level.Value() == level) ShowStats();
    });
}

void HeroInfo::RankedUp(const std::string& hero, int rank) {
    if (hero != currentHeroName) return;
    bool hasRisen = rank > rankIndicator->CurrentRank();
    upgradeSequence.Complete();
    Refresh();
    if (!hasRisen || !IsWorking()) return;
    celebration->Copy().Find<RankCelebration>()->Play(hero, rank);
}
