/*
 * Adds the script command `follow`, which plays through tutorials by tapping where they point.
 * Each pass of its loop reads the state of tutorial, popups and menu, updates three timers, and
 * then taps the hole, closes a popup or just waits. `atRest` and `alone` end the command normally,
 * `waited` ends it with an error.
 */
#include "players/GameCommands.h"

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/input/Input.h"
#include "engine/script/Script.h"
#include "engine/ui/Ui.h"
#include "engine/world/Scenes.h"
#include "tutorial/TutorialService.h"
#include "tutorial/view/TutorialView.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/popups/Popup.h"

namespace {

constexpr double pollSeconds = 0.1, readingSeconds = 0.7;
constexpr double restSeconds = 1.5, longestShowSeconds = 6, timeoutSeconds = 30;

void TapHole(Script& script, const Rect& hole) {
    auto& input = Engine::Input();
    input.Move(hole.Centre());
    input.Press();
    // Lets frames pass between press and release, so that the two aren't handled as one moment.
    script.Frames(0.05);
    input.Release();
    script.Frames(0.05);
}

void FollowTutorials(Script& script, const Script::Words& words) {
    // With `follow 2`, two holes are tapped, and the command returns at the third without tapping
    // it.
    int tapsLeft = words.empty() ? 1000 : int(Script::Number(words[0]));
    Ref<TutorialView> view = Engine::Scenes().FindFirst<TutorialView>();
    // After a tutorial, rewards may be shown without any popup, and the next tutorial may start. So `follow` ends only
    // when the menu has been at rest for a while.
    for (double atRest = 0, alone = 0, waited = 0; view && atRest < restSeconds && alone < longestShowSeconds;
         waited += pollSeconds) {
        auto& service = *TutorialService::Find();
        auto* popup = Popup::Top();
        bool isInTutorial = service.anyTutorialPlay() && !service.interruptTutorials();
        // Unlike `atRest`, this also grows away from the main screen, so the command ends there
        // too, after about six seconds.
        alone = isInTutorial || popup || service.interruptTutorials() ? 0 : alone + pollSeconds;
        bool isAtRest =
            !isInTutorial && !popup && !service.interruptTutorials() && PopupQueue::Instance().IsOnMainScene();
        atRest = isAtRest ? atRest + pollSeconds : 0;
        if (!view->Hole().IsEmpty()) {
            script.Frames(readingSeconds);
            if (tapsLeft-- == 0) return;
            // The view may have disappeared during the pause, and its hole may have moved.
            if (view) TapHole(script, view->Hole());
            waited = 0;
        } else if (popup && popup->closeButton && !isInTutorial) {
            Engine::Ui().pointer.Tap(*popup->closeButton);
        }
        if (waited > timeoutSeconds) throw Error("a tutorial is running, but shows nothing to tap");
        script.Frames(pollSeconds);
    }
}

}  // namespace

void AddFollowCommand() {
    Script::Add("follow", FollowTutorials);
}
