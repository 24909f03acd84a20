/*
 * Raises ExecuteAction once, when its tutorial is playing, isn't done and is at the target step.
 * It listens to both the step and the playing state, because either may be the last to change.
 */
#include "tutorial/TutorialExecutor.h"

#include "core/time/Scheduler.h"
#include "tutorial/TutorialService.h"

void TutorialExecutor::OnStart() {
    auto* service = TutorialService::Find();
    auto* model = service ? service->FindModel(TargetTutorialId) : nullptr;
    if (!model) return;
    auto check = [this, model](auto) {
        if (model->IsPlay.Value() && !model->IsDone.Value() && model->CurrentStep.Value() == TargetStepNum) Execute();
    };
    disposables += model->CurrentStep.Subscribe(check, true);
    disposables += model->IsPlay.Subscribe(check);
}

void TutorialExecutor::Execute() {
    if (std::exchange(isDone, true)) return;
    // The action may run some frames later, so it holds a `Ref` and does nothing if the component
    // is gone by then.
    auto act = [self = Ref<TutorialExecutor>(this)] {
        if (self) self->ExecuteAction.Raise();
    };
    framesLater > 0 ? Scheduler::AfterFrame(act, framesLater) : act();
}
