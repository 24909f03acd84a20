/*
 * Drives the tutorial service by triggers and by taps on markers, and compares what becomes of the
 * tutorials. A test first fills the balance data by Add(), then builds the service by Start().
 * Where() shows the running models, Saved() the player's saved state, and ReportedSteps() what
 * went to the statistics. The saved state outlives a service, so a second Start() acts like a
 * restart of the game.
 */
#include <fmt/format.h>

#include "meta/conditions/ConditionChecker.h"
#include "meta/triggers/TriggersModule.h"
#include "online/analytics/StatModule.h"
#include "settings/flags/ABProviderModule.h"
#include "state/StateGame.h"
#include "state/currencies/CurrencyModule.h"
#include "support/HeardStats.h"
#include "tutorial/TutorialBalanceCheck.h"
#include "tutorial/TutorialService.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

using testing::ElementsAre;

namespace {

/// All tutorials in these tests have three steps. A step ends when its marker, a, b or c, is tapped.
/// The second one is a milestone.
class TutorialRules : public StateGame {
protected:
    TutorialRules() {
        // Looking them up creates empty triggers. Their ids must be known, because the balance
        // check reports unknown ones.
        for (auto* id : {"go", "deed"}) economy.triggers[id];
        // This condition fails at first, and holds once a test sets `maxSection` to 1, which is
        // higher than 0.
        economy.conditions["far"].maxSectionHigher = 0;
    }

    TutorialBalanceData& Add(const std::string& id) {
        auto& tutorial = balance.data.allTutorialsBalanceData.tutorialsBalanceData[id];
        tutorial.startTriggers = {"go"};
        // The markers a, b and c get the keys 0, 1 and 2. The key grows only in the last line of
        // the loop, so the milestone is step 1, with marker b.
        for (int key = 0; std::string mark : {"a", "b", "c"}) {
            auto& step = tutorial.allSteps[key];
            step.doneTrigger.uiMarkId = step.viewBalanceData.uiMarkId = mark;
            step.blockInput = true;
            step.isMilestone = key++ == 1;
        }
        return tutorial;
    }
    // An earlier service is destroyed before the new one is built.
    void Start() { service.emplace(*state, balance.data, TutorialModel::Services{checker, triggers, stats}); }
    void Fire(const char* trigger) { triggers.ReportExternalTrigger(trigger); }
    static void Press(std::initializer_list<const char*> marks) {
        // Raises the event of a tap directly, so no marker needs to be on the screen.
        for (auto* mark : marks) CustomStandaloneInputModule::Current().OnUIMarkClick.Raise(mark);
    }

    TutorialModel& The(const char* id) { return *service->FindModel(id); }
    // Creates an empty record if the tutorial has none, so a test can also ask about one that was
    // never saved.
    TutorialData& Saved(const char* id) { return state->allTutorialsData->allTutorials[id]; }
    /// Describes the state of each tutorial, for example as "first 1 plays".
    std::vector<std::string> Where() {
        std::vector<std::string> all;
        for (auto& model : service->TutorialModels())
            all.push_back(fmt::format("{} {}{}{}", model->id, model->CurrentStep.Value(),
                                      model->IsPlay.Value() ? " plays" : "", model->IsDone.Value() ? " done" : ""));
        return all;
    }
    std::string ReportedSteps() {
        // Takes a single digit from each line, which is enough for three steps. Reports of step 0
        // and then step 1 become "01". What was taken doesn't appear in the next call.
        std::string steps;
        for (auto& line : heard.Take())
            if (auto at = line.find("step_id="); at != line.npos) steps += line[at + 8];
        return steps;
    }

    // The order of these fields matters: later ones are built from earlier ones. The service comes
    // last, so it is destroyed while the modules it works with still exist.
    EconomyBalanceData& economy = balance.data.economyBalanceData;
    ResourceSettings& resources = Runtime::ResourceSettings();
    CurrencyModule currencies{resources.coins, resources.gems, resources.keys};
    TriggersModule triggers{balance.data, currencies};
    HeardStats heard;
    StatModule stats{heard, economy};
    ConditionChecker checker{economy, {}};
    std::optional<TutorialService> service;
};

}  // namespace

TEST_F(TutorialRules, OneLeadsAtATimeAndARefusedStartIsNotQueued) {
    Add("first");
    Add("second");
    // An empty list of start triggers keeps a tutorial from starting. No list at all, as for
    // "quiet" below, lets it play without naming a trigger.
    Add("never").startTriggers.emplace();
    Add("off").disabled = true;
    Add("late").startConditions = {"far"};
    auto& quiet = Add("quiet");
    quiet.passiveTutorial = true;
    quiet.startTriggers.reset();
    Start();
    EXPECT_FALSE(service->anyTutorialPlay());
    Fire("go");
    // The tap on b comes too early and is ignored, as step 0 waits for a. The tap on a then moves
    // both playing tutorials to step 1.
    Press({"b", "a"});
    EXPECT_THAT(Where(), ElementsAre("first 1 plays", "second 0", "never 0", "off 0", "late 0", "quiet 1 plays"));
    EXPECT_EQ(TutorialService::SerializeModel(The("first")),
              "first\nIsPlay True\nIsDone False\nCurrentStep 1\nCurrentStepMarkElement b\n\n");
    Press({"b", "c"});
    // "second" was refused when "go" came, and still doesn't start now that "first" is done.
    EXPECT_THAT(Where(), ElementsAre("first 3 done", "second 0", "never 0", "off 0", "late 0", "quiet 3 done"));
    // The joined text is empty only if both values are.
    EXPECT_EQ(The("first").CurrentStepMarkElement.Value() + The("first").BlockInputTarget.Value(), "");
    EXPECT_TRUE(Saved("first").isDone);
    EXPECT_EQ(ReportedSteps(), "01122");
}

TEST_F(TutorialRules, ItGoesOnFromItsMilestoneAndAfterAnInterruption) {
    Add("first");
    Start();
    Fire("go");
    Press({"a", "b"});
    // Discards the reports so far, so that the next check sees only those after the interruption.
    ReportedSteps();
    for (int source : {1, 2}) service->RegisterInterruptionSource(source);
    // One of two sources is left, so the tutorial remains interrupted and the tap on c has no
    // effect.
    service->UnregisterInterruptionSource(1);
    Press({"c"});
    EXPECT_THAT(Where(), ElementsAre("first 2"));
    // An interrupted tutorial still counts here, although its own model doesn't play.
    EXPECT_TRUE(service->anyTutorialPlay());
    service->UnregisterInterruptionSource(2);
    EXPECT_THAT(Where(), ElementsAre("first 2 plays"));
    EXPECT_EQ(ReportedSteps(), "0");
    Start();
    // Step 2 had been reached, but a new service goes on from the milestone, which is step 1.
    EXPECT_THAT(Where(), ElementsAre("first 1 plays"));
    EXPECT_EQ(ReportedSteps(), "01");
}

TEST_F(TutorialRules, ADoneTriggerMovesAnIdleTutorialOnceItsConditionsHold) {
    // Replaces the whole trigger of step 0, so a tap on a no longer ends it. Only "deed" does, and
    // only while "far" holds.
    Add("idle").allSteps[0].doneTrigger = {.trigger = "deed", .finishConditions = {"far"}};
    Start();
    Fire("deed");
    EXPECT_THAT(Where(), ElementsAre("idle 0"));
    state->miscData.maxSection = 1;
    Fire("deed");
    // The tutorial was never started. The trigger has moved it to step 1, but this tap doesn't
    // move it further.
    Press({"b"});
    EXPECT_THAT(Where(), ElementsAre("idle 1"));
}

TEST_F(TutorialRules, ATutorialFinishedByItsConditionsLetsAnotherStart) {
    Add("first").instantFinishConditions = {"far"};
    Add("second");
    Start();
    Fire("go");
    state->miscData.maxSection = 1;
    // The same trigger first finds "first" finished by its condition, and then starts "second". A
    // finished tutorial can still be marked as playing, so it mustn't block others by that alone.
    Fire("go");
    EXPECT_THAT(Where(), ElementsAre("first 0 plays done", "second 0 plays"));
}

TEST_F(TutorialRules, AnUnrecordedTutorialStartsAgain) {
    auto& again = Add("again");
    again.notRecordFinish = again.notRecordPlay = true;
    Start();
    Fire("go");
    EXPECT_FALSE(Saved("again").isPlay);
    Press({"a", "b", "c"});
    // After the last step it is back at step 0, neither playing nor done, which is what lets "go"
    // start it once more.
    EXPECT_THAT(Where(), ElementsAre("again 0"));
    EXPECT_FALSE(Saved("again").isDone);
    Fire("go");
    EXPECT_EQ(The("again").CurrentStepMarkElement.Value(), "a");
}

TEST_F(TutorialRules, ADynamicMarkerIsThatOfTheTriggersHero) {
    auto& step = Add("hero").allSteps[0];
    step.dynamicMarkId = true;
    // The hero's id takes the place of {0}. Before any trigger has named a hero, nothing is filled
    // in, which leaves "card_".
    step.doneTrigger.uiMarkId = step.viewBalanceData.uiMarkId = "card_{0}";
    Start();
    EXPECT_EQ(The("hero").CurrentStepMarkElement.Value(), "card_");
    // Given to the model directly, together with the hero, instead of going through the triggers
    // module as Fire() does.
    The("hero").OnTrigger("go", TriggerData{"mage"});
    EXPECT_EQ(The("hero").BlockInputTarget.Value(), "card_mage");
    Press({"card_mage"});
    EXPECT_THAT(Where(), ElementsAre("hero 1 plays"));
}

TEST_F(TutorialRules, NothingIsLeftOfAServiceThatIsGoneOrSwitchedOff) {
    Add("first");
    Start();
    service.reset();
    ABProviderModule::ConfigOverride()["tutorialEnabled"] = false;
    Start();
    Fire("go");
    engine.Frames();
    EXPECT_THAT(Where(), testing::IsEmpty());
    EXPECT_FALSE(Saved("first").isPlay);
    // The destroyed service has removed its listener, and the one that is switched off has added
    // none.
    EXPECT_EQ(CustomStandaloneInputModule::Current().OnUIMarkClick.Count(), 0u);
}

TEST_F(TutorialRules, AFaultyTutorialIsNamedAndLeftOut) {
    Add("sound");
    auto& faulty = Add("faulty");
    // Leaves the keys 0 and 2, a gap that must be reported as a missing step.
    faulty.allSteps.erase(1);
    faulty.startTriggers = {"bell"};
    faulty.instantFinishConditions = {"rich"};
    faulty.allSteps[2].viewBalanceData.message = "no.words";
    // The faults are expected in exactly this order, and each is found although others precede it.
    EXPECT_THAT(TutorialBalanceCheck::FaultsOf("faulty", faulty, economy),
                ElementsAre("BalanceData.json, tutorial faulty.startTriggers: unknown trigger bell",
                            testing::EndsWith("instantFinishConditions: unknown condition rich"),
                            testing::EndsWith("allSteps: step 1 is missing"),
                            testing::EndsWith("allSteps[2]: unknown term no.words")));
    Start();
    EXPECT_THAT(Where(), ElementsAre("sound 0"));
}
