/*
 * Gives a tester switches for the hero's attack, the damage he takes and endless revival, and
 * buttons to kill all enemies or go on to the next section. Outside debug games the object
 * destroys itself when it is created. The buttons keep no state of their own: `SyncToggles` reads
 * it from the hero, the damage handle and the end view, so whatever changes one of these must call
 * it afterwards.
 */
#include "debug/battle/DebugBattleActions.h"

#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "debug/battle/DebugBattleCommands.h"
#include "debug/battle/TestersHero.h"
#include "engine/ui/graphics/Image.h"
#include "meta/rewards/DefaultLevelCompleteView.h"
#include "settings/catalogue/ConstantGameSettings.h"

// Null if this battle ends with another kind of view; `SyncToggles` then hides the revive button.
static DefaultLevelCompleteView* OrdinaryEnd() {
    return dynamic_cast<DefaultLevelCompleteView*>(Runtime::OnBattle().LevelCompleteView.get());
}

void DebugBattleActions::OnCreate() {
    if (!Runtime::ConstantGameSettings().isDebug) return Owner().Destroy();
    disposables += Runtime::EventService().Battle.LevelLoaded.Once([this] {
        SyncToggles();
        if (auto* hero = TestersHero())  // reviving the hero allows attacks again, so the switch must be updated
            disposables += hero->OnResurrect.Subscribe([this] { SyncToggles(); });
    });
}

void DebugBattleActions::OnStart() {
    attackToggle->onClick.Subscribe([this] { ToggleAttack(); });
    allowDamage->onClick.Subscribe([this] { ToggleDamage(); });
    killAll->onClick.Subscribe([] { DebugBattleCommands::KillAllOnSection(); });
    nextSection->onClick.Subscribe([this] { Run(GotoNextSection()); });
    foreverRevive->onClick.Subscribe([this] { ToggleForeverRevive(); });
}

void DebugBattleActions::ToggleAttack() {
    if (auto* hero = TestersHero())
        hero->Attack()->allowAttack ? hero->Attack()->DenyAttack() : hero->Attack()->AllowAttack();
    SyncToggles();
}

// The handle is also the state: it is set just as long as the middleware is installed. Without a
// hero nothing is installed, and the switch stays as it was.
void DebugBattleActions::ToggleDamage() {
    if (deniedDamage)
        std::exchange(deniedDamage, nullptr)->Dispose();
    else if (auto* hero = TestersHero())
        deniedDamage = hero->AddDamageMiddleware(DenyDamageMiddleware);
    SyncToggles();
}

void DebugBattleActions::ToggleForeverRevive() {
    if (auto* end = OrdinaryEnd()) end->debugForeverRevive = !end->debugForeverRevive;
    SyncToggles();
}

Routine DebugBattleActions::GotoNextSection() {
    DebugBattleCommands::KillAllOnSection();
    co_await Seconds(0.2);
    co_await CarryHeroToNextSection();
}

// ---- the buttons' look

void DebugBattleActions::Show() {
    // The order matters: this turns on all five buttons, and `SyncToggles` then hides the revive
    // button again where it has no use.
    ShowButtons(true);
    SyncToggles();
}

void DebugBattleActions::Hide() {
    ShowButtons(false);
}

void DebugBattleActions::ShowButtons(bool on) {
    // Remembered because `SyncToggles` sets the revive button's visibility itself, and would bring
    // it back while the others are hidden.
    allowShowActions = on;
    for (auto& button : {attackToggle, allowDamage, nextSection, killAll, foreverRevive}) button->Owner().SetActive(on);
}

void DebugBattleActions::SyncToggles() {
    auto* hero = TestersHero();
    if (!hero) return;
    auto light = [this](Button& button, bool on) { button.Owner().Find<Image>()->colour = on ? toggleOn : toggleOff; };
    // Lit means switched off, hence the negation here and for the revival; a set `deniedDamage`
    // already means that damage is off.
    light(*attackToggle, !hero->Attack()->allowAttack);
    light(*allowDamage, deniedDamage != nullptr);
    auto* end = OrdinaryEnd();
    foreverRevive->Owner().SetActive(allowShowActions && end);
    if (end) light(*foreverRevive, !end->debugForeverRevive);
}
