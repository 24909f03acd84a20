/*
 * Checks the menu at intervals in an endless routine, and reports the trigger once two checks in a
 * row find it idle. A tutorial that has run since the menu opened, or a hero who has newly become
 * ready to rank up, holds it back. The ready heroes are stored per engine and not in the
 * component, so the next menu can compare its own with them.
 */
#include "tutorial/MenuAtRest.h"

#include <algorithm>
#include <set>

#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "meta/triggers/TriggersModule.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/menu/PopupQueue.h"

namespace {

struct LastMenu {
    std::set<std::string> readyHeroes;
};

/// The player's heroes who can rank up for what he has.
std::set<std::string> ReadyHeroes() {
    auto& heroes = Runtime::PlayerSettings();
    std::set<std::string> ready;
    for (auto& hero : Runtime::GameSettings().allowedCharacters())
        if (heroes.IsCharacterOpened(hero) && heroes.CanUpgrade(hero)) ready.insert(hero);
    return ready;
}

}  // namespace

Routine MenuAtRest::Watch() {
    auto& lastMenu = EngineLocal<LastMenu>();
    // A copy, which stays as the last menu left it while the shared set is refreshed at each
    // check. So a newly ready hero goes on counting as new until he has ranked up.
    auto known = lastMenu.readyHeroes;
    for (int calm = 0;;) {
        co_await RealSeconds(pause);
        lastMenu.readyHeroes = ReadyHeroes();
        // If A was known, A and B together count as new, but A alone or nobody doesn't. `includes`
        // needs sorted ranges, which a set provides.
        bool isHeroNewlyReady = !std::ranges::includes(known, lastMenu.readyHeroes);
        auto* tutorials = TutorialService::Find();
        hasTaught |= tutorials && tutorials->anyTutorialPlay() && !tutorials->interruptTutorials();
        calm = !hasTaught && !isHeroNewlyReady && IsAtRest() ? calm + 1 : 0;
        // One check isn't enough: the player's last tap may not have had its effect yet.
        if (calm > 1) GameServices::Instance().triggersModule->ReportExternalTrigger("menuAtRest");
    }
}

bool MenuAtRest::IsAtRest() const {
    auto* service = TutorialService::Find();
    if (!service || service->TutorialModels().empty()) return false;
    if (service->anyTutorialPlay() || service->interruptTutorials()) return false;
    if (hero && hero->IsRising()) return false;
    if (Engine::Input().IsDown() || !PopupQueue::Instance().IsOnMainScene()) return false;
    // Asks what a tap on the middle of the tab would hit first. Anything lying over the tab comes
    // before it, and the menu isn't at rest.
    auto hits = Engine::Ui().HitsAt(tab->ToScreen(tab->Box().Centre()));
    return !hits.empty() && hits.front() == &tab->Owner();
}
