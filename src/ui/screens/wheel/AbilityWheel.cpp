/*
 * Runs the choice of an ability from the opening to the close. SetupAndSpin fills the reels and
 * starts Spin, which sets them going one by one and then lets ShowChoice replace them with cards.
 * A press leads to HandleAbilityPress, which gives the ability, starts Leave and reports the
 * choice. The offer, its reel and its card share one index throughout.
 */
#include "ui/screens/wheel/AbilityWheel.h"

#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/DropController.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/flow/Moves.h"
#include "sound/SoundsManager.h"
#include "ui/hud/abilities/AbilityLook.h"
#include "ui/screens/popups/PaintAhead.h"
#include "ui/widgets/WidgetMoves.h"

static void BlurTo(AbilityReel& reel, float amount, float seconds) {
    // Starts from the opposite end, so it fits only the amounts 0 and 1: to reach 1 it starts from
    // 0, to reach 0 from 1.
    TweenBetween(reel, 1 - amount, amount, seconds, [&reel](float now) { reel.SetBlur(now); });
}

void AbilityWheel::InCacheContext() {
    inCacheContext = true;
}

Routine AbilityWheel::PaintAhead() {
    return ::PaintAhead(Owner(), *Owner().Find<Canvas>());
}

void AbilityWheel::OnStart() {
    // In the cache neither this nor SetupAndSpin calls Init, so the call has to come through
    // ICachedPopup.
    if (!inCacheContext) Init();
}

void AbilityWheel::Init() {
    // Outside the cache both OnStart and SetupAndSpin call this, and a second run would clear the
    // reels that are already filled. In the cache it runs each time, so that the popup can be used
    // again.
    if (std::exchange(initComplete, true) && !inCacheContext) return;
    abilityWasChosen = false;
    for (auto& button : abilitiesSelectButtons) {
        button->Owner().SetActive(false);
        button->Reset();
    }
    for (auto& reel : slots) reel->Clear();
    // All four start hidden, but the header of the cards stays so until ShowChoice.
    for (auto& group : {backdrop, wheel, header, selectionButtonHeader}) group->opacity = 0;
    for (auto& group : {backdrop, wheel, header}) OpacityTo(*group, 1, 0.6f);
    ScaleTo(wheel->Owner(), 1, 0.6f).From(glm::vec3(0.8f)).Ease(Ease::OutBack);
}

void AbilityWheel::SetupAndSpin(std::vector<DropAbilities> abilities) {
    if (!inCacheContext) Init();
    dropAbilities = std::move(abilities);
    // Offers beyond the number of reels are dropped: four offers on three reels leave three. The
    // later loops rely on this when they index `slots`, and they need at least as many cards.
    dropAbilities.resize(std::min(dropAbilities.size(), slots.size()));
    for (std::size_t i = 0; i < dropAbilities.size(); ++i) slots[i]->Fill(dropAbilities[i].pool, *slotItemFab);
    Run(Spin());
}

Routine AbilityWheel::Spin() {
    co_await NextFrame();
    Runtime::SoundsManager().Gameplay.Player.PlayHeroChoice();
    Runtime::SoundsManager().UI.PlayAbilityChoiceSpin();
    for (std::size_t i = 0; i < dropAbilities.size(); ++i) {
        co_await RealSeconds(0.2);
        StartReel(i);
    }
    // With three reels and a duration of 2, the reels start at 0.2, 0.4 and 0.6 seconds and stop
    // at 2.2, 2.4 and 2.6. This wait ends at 1.8, so the blurs start to fade at 2.0, 2.2 and 2.4,
    // each in the last 0.2 seconds of its reel.
    co_await RealSeconds(duration - 0.8);
    for (std::size_t i = 0; i < dropAbilities.size(); ++i) {
        co_await RealSeconds(0.2);
        BlurTo(*slots[i], 0, 0.2f);
    }
    co_await RealSeconds(0.1);
    co_await ShowChoice();
}

void AbilityWheel::StartReel(std::size_t i) {
    auto& reel = *slots[i];
    auto& offered = dropAbilities[i].finalItem;
    // The card is filled while it is still inactive, so ShowChoice only has to turn it on.
    abilitiesSelectButtons[i]->SetAbility(offered);
    abilitiesSelectButtons[i]->OnPress = [this](auto ability) { HandleAbilityPress(ability); };
    BlurTo(reel, 1, 0.3f);
    // Travels 20 items plus the offset, so an ability at offset 2 comes to rest after 22. The
    // negative start is no problem, as SetPosition wraps it.
    TweenBetween(reel, -20.f, reel.GetSlotItemOffset(offered->id), duration, [&reel](float now) {
        reel.SetPosition(now);
    }).Ease(velocityCurve);
}

/// Shows one more card in each frame: painting all texts and pictures would take too long for one frame.
Routine AbilityWheel::ShowChoice() {
    OpacityTo(*header, 0, 0.2f);
    OpacityTo(*wheel, 0, 0.2f);
    OpacityTo(*selectionButtonHeader, 1, 0.3f);
    for (std::size_t i = 0; i < dropAbilities.size(); ++i) {
        co_await NextFrame();
        abilitiesSelectButtons[i]->Owner().SetActive(true);
        abilitiesSelectButtons[i]->AnimateToTarget();
    }
}

/// Gives the ability to the hero through a drop far outside the view, so that it is picked up like any other.
void AbilityWheel::HandleAbilityPress(std::shared_ptr<Ability> ability) {
    if (std::exchange(abilityWasChosen, true)) return;
    auto& drop = *prefAbilityDrop->Root().CopyAt(glm::vec3(-4000)).Find<AbilityDrop>();
    // The drop must know its ability before Execute is called.
    drop.nextGenAbility = ability;
    drop.isManuallyPicked = true;
    CurrentMap().OnMapData.insert(DropController::DroppedKey(ability->id));  // for those that are offered once a battle
    drop.Execute();
    Runtime::SoundsManager().UI.PlayAbilityChoiceClick();
    Run(Leave(ability));
    ReportCollectAbility(ability);
}

/// The chosen card grows and disappears together with the popup; the others shrink first.
Routine AbilityWheel::Leave(std::shared_ptr<Ability> ability) {
    // Cards without an offer were never turned on and are left out.
    for (auto& button : abilitiesSelectButtons)
        if (button->Owner().IsActive()) button->AnimateAway(ability);
    // Ends at 0.16 + 0.14 = 0.3 seconds, just when the popup closes.
    for (auto& group : {backdrop, selectionButtonHeader}) OpacityTo(*group, 0, 0.14f).Delay(0.16f);
    co_await RealSeconds(0.3);
    GameSceneManager::ClosePopupByName(scene);
}

void AbilityWheel::ReportCollectAbility(std::shared_ptr<Ability> selectedAbility) const {
    ChoiceAbilitySelectedData choice{{}, std::move(selectedAbility)};
    // Lists what every used reel offered, including the chosen ability.
    for (auto& reel : dropAbilities) choice.Variants.push_back(reel.finalItem);
    BattleEvents().ChoiceAbilitySelected.Publish(choice);
}

/// Leaves out reels whose ability has no icon. A popup without any card to tap could never be closed.
void GameSceneManager::OpenChooseAbilityPopup(std::vector<DropAbilities> dropAbilities) {
    // The null check comes first, because the other two look into the ability.
    std::erase_if(dropAbilities, [](auto& reel) {
        return !reel.finalItem || reel.finalItem->icon.empty() || !IconOf(*reel.finalItem);
    });
    // If no offer is left or the popup can't open now, the choice is dropped without a word to the
    // caller.
    if (dropAbilities.empty() || !CanOpenPopup(AbilityWheel::scene)) return;
    PopupManager::OpenPopup<AbilityWheel>(AbilityWheel::scene,
                                          [&](AbilityWheel& wheel) { wheel.SetupAndSpin(dropAbilities); });
}
