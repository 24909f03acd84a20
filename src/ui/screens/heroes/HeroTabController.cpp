/*
 * Shows one opened hero in detail together with a grid of hero cards, and lets the player select
 * or upgrade him. The Show methods read openedHero: a tap on a card changes it and redraws the
 * details, while OnEnable() redraws the grid as well. An upgrade changes the player's data at once
 * in FinalizeUpgrade(), and the view then follows in the steps of activeSequence. That sequence
 * has to be completed before openedHero changes, because its callbacks draw whichever hero is open
 * when they run.
 */
#include "ui/screens/heroes/HeroTabController.h"

#include <algorithm>

#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "meta/triggers/TriggersModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/schema/GameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/CharacterQualityColor.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "state/records/PlayerState.h"
#include "ui/screens/heroes/AskForCoins.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"
#include "ui/widgets/layouts/PopulateItems.h"

void HeroTabController::OnCreate() {
    selectButton->onClick.Subscribe([this] { HandleSetHeroAsSelected(); });
    upgradeButton->onClick.Subscribe([this] { HandleUpgradeBtnClick(); });
    if (!tabButton) tabButton = Owner().Root().FindInChildren<HeroTabButtonNotificationController>(Object::Look::All);
    // Replaced player data makes everything on the tab stale, so it is drawn again as if the tab
    // had just been opened; openedHero stays the same.
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { OnEnable(); });
}

void HeroTabController::OnStart() {
    openedHero = Runtime::PlayerSettings().Character();
    OnEnable();
}

void HeroTabController::OnEnable() {
    if (openedHero.empty()) return;  // the hero is set by OnStart(), which hasn't been called yet
    ShowGrid();
    ShowOpenedHero();
    AnimateChangeCardImage(true);
}

/// The player has now seen the unlocked heroes, so they no longer count as new.
void HeroTabController::OnDisable() {
    // The loop below reads the settings and the player's data through Runtime, so it can't run
    // when Runtime doesn't exist.
    if (!Runtime::IsCreated()) return;
    for (auto& hero : Runtime::GameSettings().data.characters)
        if (Runtime::PlayerSettings().IsCharacterOpened(hero.name) && !PlayerSettings::IsCharacterUsed(hero.name)) {
            Runtime::PlayerState().miscData.usedChars.push_back(hero.name);
            UpdateBadge();
        }
}

void HeroTabController::UpdateBadge() {
    if (tabButton && tabButton->IsWorking()) tabButton->UpdateHeroNotificationsCount();
}

// ---- showing the heroes

std::vector<std::string> HeroTabController::GetHeroesOrderedByPieces() {
    auto heroes = Runtime::GameSettings().allowedCharacters();
    // Stable, so both groups keep the order of the settings: A, B, C with only B locked becomes A,
    // C, B. The list is a copy, so the settings themselves aren't reordered.
    std::ranges::stable_partition(heroes, [](auto& hero) { return Runtime::PlayerSettings().IsCharacterOpened(hero); });
    return heroes;
}

void HeroTabController::ShowGrid() {
    auto heroes = GetHeroesOrderedByPieces();
    std::ranges::reverse(heroes);
    PopulateItems(heroes.size(), *fabPreviewCard, slots, heroesScroll->content->Owner(), [this](HeroPreviewCard& card) {
        // Each card goes in front of those made before it, which turns the reversed list round
        // again. For the order A, B, C the slots hold C, B, A, and the grid shows A first.
        card.Owner().SetSiblingIndex(0);
        card.OnHeroSelect.Subscribe([this](auto& hero) { HandleOpenHeroCard(hero); });
    });
    for (std::size_t i = 0; i < slots.size(); ++i) {
        // Slots and heroes share the index, so there must not be more slots than heroes.
        slots[i]->Build(heroes[i]);
        slots[i]->SetActive(heroes[i] == openedHero);
    }
}

void HeroTabController::ShowOpenedHero() {
    ShowHeroValues();
    ShowButtons();
    ShowUpgradeButton();
    ShowStats();
    abilities->Build(openedHero);
}

void HeroTabController::ShowHeroValues() {
    auto quality = PlayerSettings::GetQuality(openedHero);
    auto& terms = Engine::Terms();
    heroName->SetValue(HeroLocalizeFormatter::GetHeroName(openedHero));
    heroClass->SetValue(HeroLocalizeFormatter::GetHeroClass(openedHero));
    heroLvl->SetValue(std::to_string(Runtime::PlayerSettings().GetCharacterLevel(openedHero)));
    heroRarity->SetValue(terms.Find("hero.rarity." + LowerCase(NameOf(quality))) + " " + terms.Find("hero"));
    heroRarity->colour = CharacterQualityColor::GetColor(quality);
    // Indexed by the number of the quality. Those above Epic are cut down to it and share its
    // icon, so Epic's own number must not exceed 3.
    std::shared_ptr<Icon> spriteByRarity[] = {starting, great, rare, epic};
    rarityImage->icon = spriteByRarity[int(std::min(quality, CharacterQuality::Epic))];
}

// Two independent pairs: selected or selectable, and unlocked or locked. Exactly one object of
// each pair is switched on.
void HeroTabController::ShowButtons() {
    auto& heroes = Runtime::PlayerSettings();
    bool isSelected = heroes.Character() == openedHero, isOpen = heroes.IsCharacterOpened(openedHero);
    selectedButton->SetActive(isSelected);
    selectButtonContainer->SetActive(!isSelected);
    buttonsContainer->SetActive(isOpen);
    lockedInfoPanel->SetActive(!isOpen);
}

void HeroTabController::ShowUpgradeButton() {
    PlayerSettingsSync hero(openedHero);
    // At the highest level there is nothing left to buy, so the whole container goes. Below it the
    // button stays visible, but is greyed while the hero can't be upgraded.
    upgradeButtonContainer->SetActive(hero.Level() < hero.MaxLevel());
    upgradeButton->interactable = Runtime::PlayerSettings().CanUpgrade(openedHero);
    if (auto* look = upgradeButton->Owner().Find<EffectGroup>())
        look->saturation = upgradeButton->interactable ? 1 : 0.2f;
    priceText->SetTerm(std::to_string(hero.ExpToNextLevel()));
}

void HeroTabController::ShowStats() {
    bool canUpgrade = Runtime::PlayerSettings().CanUpgrade(openedHero);
    HeroPanel::ShowStats(openedHero, canUpgrade);
    heroAdditionAttackSpeed->Owner().SetActive(canUpgrade);
}

// With `checkCurrent` the card flips only if it shows another picture, so opening the tab again
// for the same hero doesn't flip it. Without it the card always flips.
void HeroTabController::AnimateChangeCardImage(bool checkCurrent) {
    auto& picture = PlayerSettings::GetCharacterAttributes(openedHero)->preview;
    if (!checkCurrent || !heroImage->Shows(picture)) heroImage->FlipTo(picture);
}

// ---- the player's actions

void HeroTabController::HandleOpenHeroCard(const std::string& hero) {
    // Comes before the change of hero: the callbacks of a running level-up read openedHero, and a
    // late one would write the old hero's level over the new hero's.
    activeSequence.Complete();
    if (std::exchange(openedHero, hero) == hero) return;
    for (auto& card : slots) card->SetActive(card->Id() == hero);
    ShowOpenedHero();
    AnimateChangeCardImage(false);
    UpdateBadge();
    // A waiting index counts in the previous hero's row of abilities. If it stayed, it would also
    // make HandleUpgradeBtnClick() ignore taps.
    abilities->abilityIndexToOpen = -1;
}

void HeroTabController::HandleSetHeroAsSelected() {
    // Read before SetCharacter(), since afterwards Character() would name the new hero and the
    // gear would have no source to move from.
    std::string previous = Runtime::PlayerSettings().Character();
    Runtime::PlayerSettings().SetCharacter(openedHero);
    Runtime::EquipData().TransferGear(previous, openedHero);
    ShowHeroValues();
    ShowButtons();
    ShowGrid();
}

void HeroTabController::HandleUpgradeBtnClick() {
    Runtime::SoundsManager().UI.PlayHeroUpgradeBtnClick();
    // An ability of the last upgrade is still waiting to be revealed. Another upgrade now would
    // overwrite its index.
    if (abilities->abilityIndexToOpen != -1) return;
    auto missing = [this] { return CoinsMissingFor(PlayerSettingsSync(openedHero).ExpToNextLevel()); };
    // Checks everything afresh when it is called, because it may run only after the player was
    // asked for coins, and the balance or the hero may have changed by then.
    auto upgrade = [this, missing] {
        if (missing() <= 0 && Runtime::PlayerSettings().CanUpgrade(openedHero)) FinalizeUpgrade();
    };
    if (missing() <= 0) return upgrade();
    AskForCoins(*this, missing(), upgrade);
}

// Subtracts the price without looking at the balance, so the caller must have checked that the
// player can pay.
void HeroTabController::FinalizeUpgrade() {
    activeSequence.Complete();
    PlayerSettingsSync hero(openedHero);
    if (hero.Level() >= hero.MaxLevel()) return;  // the player may tap a second time before the button is hidden
    GrantStep step;
    // Must be taken before the level-up, as the animation starts from the old stats.
    auto before = StatsOf(openedHero);
    int nextLevel = Runtime::PlayerSettings().CharacterLevelUp(openedHero);
    // Stays -1 if no ability has this rating, and then RevealWaitingAbility() does nothing.
    abilities->abilityIndexToOpen = abilities->IndexOfRating(nextLevel);
    auto& parts = Runtime::ResourceSettings().MagicParts(openedHero);
    auto& coins = *Runtime::ResourceSettings().coins;
    parts.SetValue(parts.Value() - float(hero.MagicPartsToNextLevel()));
    coins.SetValue(coins.Value() - float(hero.ExpToNextLevel()));

    // The level is already raised and paid for here; the sequence only updates the view. nextLevel
    // is captured by value, so the text shows the level that this upgrade reached.
    activeSequence = AnimateLevelUp(
        openedHero, [this] { ShowUpgradeButton(); },
        [this, nextLevel] { heroLvl->SetValue(std::to_string(nextLevel)); }, before);
    // Build() has to come before the reveal, which picks its icon from the views by index and then
    // hides it for the flight.
    activeSequence.Call([this] {
        ShowStats();
        abilities->Build(openedHero);
        abilities->RevealWaitingAbility();
        ShowGrid();
        UpdateBadge();
    });
    if (auto& triggers = GameServices::Instance().triggersModule) triggers->ReportHeroUpgrade();
    UpdateBadge();
}

void HeroTabController::AnimateAbilityOpen() {
    abilities->abilityIndexToOpen = 1;
    abilities->RevealWaitingAbility();
}
