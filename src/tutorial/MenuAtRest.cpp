#include "tutorial/MenuAtRest.h"

#include "core/GameServices.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "meta/triggers/TriggersModule.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/menu/PopupQueue.h"

Routine MenuAtRest::Watch() {
    for (int calm = 0;;) {
        co_await RealSeconds(pause);
        auto* tutorials = TutorialService::Find();
        hasTaught |= tutorials && tutorials->anyTutorialPlay() && !tutorials->interruptTutorials();
        calm = !hasTaught && IsAtRest() ? calm + 1 : 0;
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
    auto hits = Engine::Ui().HitsAt(tab->ToScreen(tab->Box().Centre()));
    return !hits.empty() && hits.front() == &tab->Owner();
}
