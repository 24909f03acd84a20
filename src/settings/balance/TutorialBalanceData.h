#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Forms.h"
#include "settings/schema/Origin.h"

struct TutorialStepDoneTriggerBalanceData {
    std::string uiMarkId, trigger;
    std::vector<std::string> finishConditions;
    FIELDS(TutorialStepDoneTriggerBalanceData, uiMarkId, trigger, finishConditions)
};

struct TutorialStepViewBalanceData {
    std::string title, message;
    glm::vec2 messagePosDelta{0};
    Origin messageTailOrigin = Origin::TopLeft;
    std::string uiMarkId;
    bool fadeScreen = false, intelligenceTailOrigin = false;
    FIELDS(TutorialStepViewBalanceData, title, message, messagePosDelta, messageTailOrigin, uiMarkId, fadeScreen,
           intelligenceTailOrigin)
};

struct TutorialStepBalanceData {
    TutorialStepDoneTriggerBalanceData doneTrigger;
    bool isMilestone = false;     ///< if the game is closed later, the tutorial continues from this step
    bool blockInput = false;      ///< the player can only touch the marker that completes the step
    bool safeBlockInput = false;  ///< while he can't reach that marker, he can touch everything
    TutorialStepViewBalanceData viewBalanceData;
    bool dynamicMarkId = false;  ///< "{0}" in the ids of markers stands for the hero of the trigger
    FIELDS(TutorialStepBalanceData, doneTrigger, isMilestone, blockInput, safeBlockInput, viewBalanceData,
           dynamicMarkId)
};

struct TutorialBalanceData {
    OrderedMap<int, TutorialStepBalanceData> allSteps;  ///< the steps by their number, which begins with 0
    /// Without this list, the tutorial starts together with the game if its conditions hold then.
    std::optional<std::vector<std::string>> startTriggers;
    std::vector<std::string> startConditions, instantFinishConditions;
    bool passiveTutorial = false;    ///< shows nothing, but its steps are completed
    bool notRecordPlay = false;      ///< doesn't continue after a restart of the game
    bool notRecordFinish = false;    ///< can be played again
    bool forceContextCheck = false;  ///< starts only while its TutorialContext is on top
    bool disabled = false;
    FIELDS(TutorialBalanceData, allSteps, startTriggers, startConditions, instantFinishConditions, passiveTutorial,
           notRecordPlay, notRecordFinish, forceContextCheck, disabled)
};

struct AllTutorialsBalanceData {
    OrderedMap<std::string, TutorialBalanceData> tutorialsBalanceData;
    FIELDS(AllTutorialsBalanceData, tutorialsBalanceData)
};
