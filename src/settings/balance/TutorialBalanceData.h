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
    bool isMilestone = false, blockInput = false, safeBlockInput = false;
    TutorialStepViewBalanceData viewBalanceData;
    bool dynamicMarkId = false;
    FIELDS(TutorialStepBalanceData, doneTrigger, isMilestone, blockInput, safeBlockInput, viewBalanceData,
           dynamicMarkId)
};

struct TutorialBalanceData {
    OrderedMap<int, TutorialStepBalanceData> allSteps;  ///< the steps by their number, which begins with 0
    /// Without this list, the tutorial starts together with the game if its conditions hold then.
    std::optional<std::vector<std::string>> startTriggers;
    std::vector<std::string> startConditions, instantFinishConditions;
    bool passiveTutorial = false, notRecordPlay = false, notRecordFinish = false, forceContextCheck = false,
         disabled = false;
    FIELDS(TutorialBalanceData, allSteps, startTriggers, startConditions, instantFinishConditions, passiveTutorial,
           notRecordPlay, notRecordFinish, forceContextCheck, disabled)
};

struct AllTutorialsBalanceData {
    OrderedMap<std::string, TutorialBalanceData> tutorialsBalanceData;
    FIELDS(AllTutorialsBalanceData, tutorialsBalanceData)
};
