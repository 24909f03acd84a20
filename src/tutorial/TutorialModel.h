#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/events/ReactiveProperty.h"
#include "engine/world/Ref.h"
#include "settings/balance/TutorialBalanceData.h"
#include "state/records/TutorialsData.h"

class ConditionChecker;
class StatModule;
class TriggersModule;
class TutorialService;

/// One tutorial of the balance: when it starts, its current step, and what that step shows. An empty marker id means no
/// marker.
class TutorialModel : public Destroyable {
public:
    struct Services {
        const ConditionChecker& conditionChecker;
        TriggersModule& triggersModule;
        StatModule& statModule;
    };
    /// `saved` returns the tutorial's saved record. It is called each time, since a sync may replace the record.
    TutorialModel(std::string id, const TutorialBalanceData&, std::function<TutorialData&()> saved, Services,
                  TutorialService&);

    const std::string id;
    /// The names of the terms that the step shows as its message and title.
    ReactiveProperty<std::string> CurrentStepMessage, CurrentStepTitle;
    ReactiveProperty<std::string> CurrentStepMarkElement, BlockInputTarget;
    ReactiveProperty<Origin> TailOrigin;
    ReactiveProperty<glm::vec2> CurrentMessagePosDelta;
    ReactiveProperty<bool> IsSafeBlockInput, IsFade, IsDone, IsPlay;
    ReactiveProperty<int> CurrentStep;

    bool IsPassive() const { return balance.passiveTutorial; }
    bool IsPlayAllowed() const { return !balance.disabled; }
    /// Whether the tutorial is guiding the player now. `IsPlay` alone doesn't tell: it stays true for a tutorial that
    /// was ended by its finish conditions.
    bool IsLeading() const { return IsPlay.Value() && !IsDone.Value() && !IsPassive(); }
    bool IsIntelligenceTailOrigin() const { return Step() && Step()->viewBalanceData.intelligenceTailOrigin; }

    void OnTrigger(const std::string& triggerId, const std::optional<TriggerData>&);
    void OnUIMark(const std::string& uiMarkId);
    /// Finishes the tutorial if the player has done so on another device.
    void OnStateReplaced();
    void ResetModel();

    static std::string FormatMarkId(const std::string& baseId, const TutorialStepBalanceData&, const TutorialData&);

private:
    const TutorialStepBalanceData* Step() const { return balance.allSteps.Find(CurrentStep.Value()); }
    void SubscribeTriggers();

    bool AllHold(const std::vector<std::string>& conditionIds) const;
    bool ConditionsSatisfied() const { return AllHold(balance.startConditions); }
    bool FinishConditionsSatisfied() const;
    bool StepFinishConditionsSatisfied() const { return AllHold(Step()->doneTrigger.finishConditions); }
    bool CheckContext() const;
    void CheckInstantStart();
    void CheckInstantFinish();
    void CheckStartTutorial(const std::string& triggerId, const std::optional<TriggerData>&);
    void CheckStepDone(const std::string& triggerId);

    void OnDoneChanged(bool isDone);
    void OnPlayChanged(bool isPlay);
    void OnStepChanged(int step);
    void UpdateModel();
    void Finish();
    void LeaveView();
    void ReportStep(int step) const;

    const TutorialBalanceData& balance;
    std::function<TutorialData&()> saved;
    Services services;
    TutorialService& tutorialService;
    Disposables disposables;
};
