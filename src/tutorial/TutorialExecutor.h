#pragma once

#include <string>

#include "engine/world/Component.h"
#include "engine/world/Event.h"

/// Calls `ExecuteAction` once, when a tutorial reaches a certain step.
///
///     TutorialExecutor:
///       {TargetTutorialId: shopGift, TargetStepNum: 0, ExecuteAction: ShopPage.DisableTimeCheckTutorial}
///
/// Put it before any other component of its object that has an `Execute`: a binding calls the last one.
class TutorialExecutor : public Component {
public:
    std::string TargetTutorialId;
    int TargetStepNum = 0;
    Event ExecuteAction;
    int framesLater = 0;  ///< frames to wait before the call, so that a page that has just opened can fill its lists

    void Execute();
    void OnStart() override;

    FIELDS(TutorialExecutor, TargetTutorialId, TargetStepNum, ExecuteAction, framesLater)
    CALLS(Execute)

private:
    bool isDone = false;
};
