/*
 * Runs one tutorial as a state machine over three observed values: done, playing and the step
 * number. Triggers and clicks on UI marks change these values; the subscribers set up in the
 * constructor then save progress, fill the values that a view displays, and ask the service for
 * the view. Moving past the last step leads through UpdateModel to Finish.
 */
#include "tutorial/TutorialModel.h"

#include <algorithm>

#include "meta/conditions/ConditionChecker.h"
#include "meta/triggers/TriggersModule.h"
#include "online/analytics/StatModule.h"
#include "tutorial/TutorialContext.h"
#include "tutorial/TutorialService.h"
#include "tutorial/view/TutorialView.h"

TutorialModel::TutorialModel(std::string tutorialId, const TutorialBalanceData& balance,
                             std::function<TutorialData&()> getSaved, Services services, TutorialService& service)
    : id(std::move(tutorialId)),
      balance(balance),
      saved(std::move(getSaved)),
      services(services),
      tutorialService(service) {
    // The saved values are restored before the subscriptions, so that no handler runs on a
    // half-restored model or writes such a state back to the record.
    IsDone.SetValue(saved().isDone);
    IsPlay.SetValue(saved().isPlay && IsPlayAllowed());
    CurrentStep.SetValue(saved().currentStep);
    IsDone.Subscribe([this](bool is) { OnDoneChanged(is); }, true);
    IsPlay.Subscribe([this](bool is) { OnPlayChanged(is); }, true);
    CurrentStep.Subscribe([this](int step) { OnStepChanged(step); }, true);
    CheckInstantStart();
    SubscribeTriggers();
}

void TutorialModel::SubscribeTriggers() {
    std::vector<std::string> ids;
    for (auto& [key, step] : balance.allSteps)
        if (!step.doneTrigger.trigger.empty()) ids.push_back(step.doneTrigger.trigger);
    if (balance.startTriggers) ids.insert(ids.end(), balance.startTriggers->begin(), balance.startTriggers->end());
    disposables += services.triggersModule.SubscribeTriggers(std::bind_front(&TutorialModel::OnTrigger, this), ids);
}

// ---- starting and finishing

bool TutorialModel::AllHold(const std::vector<std::string>& conditionIds) const {
    return std::ranges::all_of(conditionIds,
                               [this](auto& one) { return services.conditionChecker.CheckCommon(one).IsSatisfied; });
}

bool TutorialModel::FinishConditionsSatisfied() const {
    // AllHold is true for an empty list, which lets a tutorial without start conditions begin.
    // Here an empty list must not count, or a tutorial without finish conditions would end at
    // once.
    return !balance.instantFinishConditions.empty() && AllHold(balance.instantFinishConditions);
}

bool TutorialModel::CheckContext() const {
    if (!balance.forceContextCheck) return true;
    auto* context = tutorialService.FindContext(id);
    return context && context->CanShowNow();
}

void TutorialModel::CheckInstantFinish() {
    if (!IsDone.Value() && FinishConditionsSatisfied()) IsDone.SetValue(true);
}

void TutorialModel::CheckInstantStart() {
    if (!IsPlayAllowed()) return;
    CheckInstantFinish();
    // A tutorial without a trigger list starts by itself. One with an empty list doesn't, and
    // CheckStartTutorial finds no match for it either.
    if (!balance.startTriggers && ConditionsSatisfied() && !IsDone.Value()) IsPlay.SetValue(true);
}

void TutorialModel::CheckStartTutorial(const std::string& triggerId, const std::optional<TriggerData>& data) {
    if (!IsPlayAllowed() || IsDone.Value() || IsPlay.Value()) return;
    if (!balance.startTriggers || std::ranges::count(*balance.startTriggers, triggerId) == 0) return;
    if (!ConditionsSatisfied() || tutorialService.anyTutorialPlay() || !CheckContext()) return;
    // Stored before IsPlay changes, since OnPlayChanged leads to UpdateModel, which fills in
    // marker ids from this data.
    saved().triggerData = data;
    IsPlay.SetValue(true);
}

void TutorialModel::OnStateReplaced() {
    if (saved().isDone) IsDone.SetValue(true);
    CheckInstantFinish();
}

void TutorialModel::ResetModel() {
    IsDone.SetValue(false);
    CurrentStep.SetValue(0);
}

// ---- completing steps

void TutorialModel::OnTrigger(const std::string& triggerId, const std::optional<TriggerData>& data) {
    // If the finish conditions hold, the other two checks do nothing. A trigger listed both as a
    // start and for step 0 starts the tutorial, then moves CurrentStep from 0 to 1.
    CheckInstantFinish();
    CheckStartTutorial(triggerId, data);
    CheckStepDone(triggerId);
}

/// Completes the step even if the tutorial isn't running: the player has already done what the step would teach.
void TutorialModel::CheckStepDone(const std::string& triggerId) {
    if (!Step() || IsDone.Value() || triggerId.empty() || Step()->doneTrigger.trigger != triggerId) return;
    // Step numbers must have no gaps, because UpdateModel finishes the tutorial at a number
    // without a step.
    if (StepFinishConditionsSatisfied()) CurrentStep.SetValue(CurrentStep.Value() + 1);
}

void TutorialModel::OnUIMark(const std::string& uiMarkId) {
    // Unlike a trigger, a click counts only while the tutorial is playing. An empty id is refused
    // because it would match a step that waits for no mark.
    if (!Step() || IsDone.Value() || !IsPlay.Value() || uiMarkId.empty()) return;
    if (FormatMarkId(Step()->doneTrigger.uiMarkId, *Step(), saved()) == uiMarkId)
        CurrentStep.SetValue(CurrentStep.Value() + 1);
}

std::string TutorialModel::FormatMarkId(const std::string& baseId, const TutorialStepBalanceData& step,
                                        const TutorialData& data) {
    if (!step.dynamicMarkId) return baseId;
    constexpr std::string_view place = "{0}";
    std::string markId = baseId, hero = data.triggerData ? data.triggerData->heroName : "";
    // The search goes on after the inserted name, so a name containing the placeholder can't cause
    // an endless loop. With heroName "Orc", "card{0}" becomes "cardOrc" and the search resumes at
    // 7.
    for (auto at = markId.find(place); at != markId.npos; at = markId.find(place, at + hero.size()))
        markId.replace(at, place.size(), hero);
    return markId;
}

void TutorialModel::UpdateModel() {
    auto* step = Step();
    if (!step) return Finish();
    // Other steps aren't saved: with milestones 0 and 3, a player who leaves at step 5 resumes at
    // 3.
    if (step->isMilestone) saved().currentStep = CurrentStep.Value();
    auto& view = step->viewBalanceData;
    // Set before BlockInputTarget, whose subscriber reads IsSafeBlockInput.
    IsSafeBlockInput.SetValue(step->safeBlockInput);
    BlockInputTarget.SetValue(step->blockInput ? FormatMarkId(step->doneTrigger.uiMarkId, *step, saved()) : "");
    TailOrigin.SetValue(view.messageTailOrigin);
    CurrentMessagePosDelta.SetValue(view.messagePosDelta);
    CurrentStepTitle.SetValue(view.title);
    CurrentStepMessage.SetValue(view.message);
    CurrentStepMarkElement.SetValue(FormatMarkId(view.uiMarkId, *step, saved()));
    IsFade.SetValue(view.fadeScreen);
}

void TutorialModel::Finish() {
    IsDone.SetValue(true);
    // OnPlayChanged calls UpdateModel, which comes back here while the step is past the end. The
    // nested call finds IsPlay already false, so the recursion stops.
    IsPlay.SetValue(false);
    IsFade.SetValue(false);
    CurrentStepMessage.SetValue("");
    CurrentStepTitle.SetValue("");
    CurrentStepMarkElement.SetValue("");
    CurrentMessagePosDelta.SetValue({0, 0});
    BlockInputTarget.SetValue("");
    if (balance.notRecordFinish) ResetModel();
}

// ---- reactions to changes

void TutorialModel::OnDoneChanged(bool isDone) {
    if (!balance.notRecordFinish && isDone) saved().isDone = true;
    LeaveView();
}

void TutorialModel::OnPlayChanged(bool isPlay) {
    if (!balance.notRecordPlay) saved().isPlay = isPlay;
    // During an interruption the start is just noted. Resume later switches IsPlay off and on,
    // which leads here again to show the tutorial.
    if (isPlay && tutorialService.interruptTutorials()) return tutorialService.RecordPlayedTutorial(id);
    if (!isPlay) {
        LeaveView();
    } else if (!IsPassive()) {
        ReportStep(0);
        tutorialService.GetTutorialView([this](TutorialView& view) {
            // The view arrives in a later frame, when the tutorial may have ended or been paused.
            if (IsLeading()) view.Represent(*this);
        });
    }
    UpdateModel();
}

void TutorialModel::OnStepChanged(int step) {
    // Comes before the report: past the last step, Finish clears IsPlay, so that number isn't
    // reported.
    UpdateModel();
    ReportStep(step);
}

void TutorialModel::LeaveView() {
    tutorialService.GetTutorialView([this](TutorialView& view) {
        // The view may show another tutorial by now, and that one must stay.
        if (view.IsRepresentMe(*this)) view.Dispose();
    });
}

/// A tutorial that its finish conditions have ended isn't reported: it keeps `IsPlay`, so it would report its start
/// again in every run of the game.
void TutorialModel::ReportStep(int step) const {
    if (IsPlay.Value() && !IsDone.Value()) services.statModule.ReportTutorialAction(id, step);
}
