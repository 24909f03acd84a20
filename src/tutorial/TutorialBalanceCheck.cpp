/*
 * Compares one tutorial with the conditions and triggers of the economy and with the engine's
 * terms. FaultsOf() goes through the start triggers, the conditions and then the steps, while
 * TutorialReading collects a line for each mismatch. A fault doesn't end the check, so one call
 * can report several.
 */
#include "tutorial/TutorialBalanceCheck.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/balance/BalanceData.h"

namespace {
// Holds references to the id and the economy, so it mustn't outlive the arguments of FaultsOf().
struct TutorialReading {
    const std::string& id;
    const EconomyBalanceData& economy;
    std::vector<std::string> faults = {};

    void Note(const std::string& key, const std::string& fault) {
        // Gives for example "BalanceData.json, tutorial first.allSteps[2]: unknown trigger x".
        faults.push_back(fmt::format("BalanceData.json, tutorial {}.{}: {}", id, key, fault));
    }
    void Conditions(const std::string& key, const std::vector<std::string>& all) {
        for (auto& one : all)
            if (!economy.conditions.contains(one)) Note(key, "unknown condition " + one);
    }
    void Trigger(const std::string& key, const std::string& trigger) {
        // An empty name means that there is no trigger, and isn't a fault. Conditions() makes no
        // such exception.
        if (!trigger.empty() && !economy.triggers.contains(trigger)) Note(key, "unknown trigger " + trigger);
    }
    void Step(const std::string& key, const TutorialStepBalanceData& step) {
        Trigger(key, step.doneTrigger.trigger);
        Conditions(key, step.doneTrigger.finishConditions);
        // Title and message may be empty, but a term for which an empty text is found counts as
        // unknown.
        for (auto& term : {step.viewBalanceData.title, step.viewBalanceData.message})
            if (!term.empty() && Engine::Terms().Find(term).empty()) Note(key, "unknown term " + term);
    }
};
}  // namespace

std::vector<std::string> TutorialBalanceCheck::FaultsOf(const std::string& id, const TutorialBalanceData& tutorial,
                                                        const EconomyBalanceData& economy) {
    TutorialReading reading{id, economy};
    if (tutorial.startTriggers)
        for (auto& trigger : *tutorial.startTriggers) reading.Trigger("startTriggers", trigger);
    reading.Conditions("startConditions", tutorial.startConditions);
    reading.Conditions("instantFinishConditions", tutorial.instantFinishConditions);
    // Steps must be numbered from 0 without gaps. With the keys 0, 1 and 3 the size is 3, so 0 to
    // 2 are tried and step 2 is reported. The minimum of 1 makes a tutorial without steps report
    // step 0.
    for (int key = 0; key < std::max(1, int(tutorial.allSteps.size())); ++key)
        if (!tutorial.allSteps.contains(key)) reading.Note("allSteps", fmt::format("step {} is missing", key));
    for (auto& [key, step] : tutorial.allSteps) reading.Step(fmt::format("allSteps[{}]", key), step);
    return reading.faults;
}
