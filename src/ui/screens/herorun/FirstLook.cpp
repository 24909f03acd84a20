#include "ui/screens/herorun/FirstLook.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "settings/flags/ABProviderModule.h"
#include "state/records/PlayerState.h"
#include "ui/widgets/WidgetMoves.h"

constexpr float secondsToSee = 0.6f;  // a tap that comes sooner was meant to show the next part, not for a button

void FirstLook::OnEnable() {
    if (!ABProviderModule::GetBoolValue(ABProviderModule::tutorialEnabled)) return;
    auto& seen = Runtime::PlayerState().allTutorialsData->allTutorials[lesson].isDone;
    if (!std::exchange(seen, true)) Run(Show());
}

Routine FirstLook::Show() {
    for (auto part = parts.begin() + 1; part != parts.end(); ++part) (*part)->opacity = 0, (*part)->hits = false;
    for (auto part = parts.begin() + 1; part != parts.end(); ++part) {
        co_await NextFrame();  // one tap shows one part
        double due = Engine::Time().Real() + pause;
        co_await Until([due] { return Engine::Input().WasPressed() || Engine::Time().Real() >= due; });
        OpacityTo(**part, 1, 0.3f);
        ScaleTo((*part)->Owner(), 1, 0.3f).From(glm::vec3(0.9f)).Ease(Ease::OutBack);
    }
    co_await RealSeconds(secondsToSee);
    for (auto& part : parts) part->hits = true;
}
