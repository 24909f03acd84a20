#pragma once

#include <string>

#include "engine/world/Component.h"
#include "engine/world/Event.h"

/// Does something once, when a tutorial plays a certain step.
///
///     TutorialExecutor:
///       {TargetTutorialId: shopGift, TargetStepNum: 0, ExecuteAction: ShopPage.DisableTimeCheckTutorial}
///
/// Beside a component that has an `Execute` too, it stands first: a binding means the later one.
class TutorialExecutor : public Component {
public:
    std::string TargetTutorialId;
    int TargetStepNum = 0;
    Event ExecuteAction;
    int framesLater = 0;  ///< for a page that the step before has opened, and that has yet to fill its lists

    void Execute();
    void OnStart() override;

    FIELDS(TutorialExecutor, TargetTutorialId, TargetStepNum, ExecuteAction, framesLater)
    CALLS(Execute)

private:
    bool isDone = false;
};
