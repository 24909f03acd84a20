#pragma once

#include <string>

#include "engine/world/Component.h"
#include "engine/world/Event.h"

/// Calls `ExecuteAction` once, when a tutorial reaches a certain step.
///
///     TutorialExecutor:
///       {TargetTutorialId: shopGift, TargetStepNum: 0, ExecuteAction: ShopPage.DisableTimeCheckTutorial}
///
/// If another component of its object has an `Execute` too, put this one before it: content that names `Execute` calls
/// the last component that has it.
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
