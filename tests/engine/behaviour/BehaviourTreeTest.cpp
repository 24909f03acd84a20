/*
 * Runs behaviour trees written as YAML with tasks that record the calls they get, to check the
 * order of calls, the results of rules, interruption, variables and error messages. Load writes
 * the behaviour, starts a new engine, registers the tasks and copies the object with the tree.
 * After lets frames pass and hands over what was recorded since. The expected numbers count one
 * tick per frame. The record `heard` is shared by all tests here, so Load empties it.
 */
#include "engine/behaviour/BehaviourTree.h"

#include <algorithm>
#include <set>

#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> heard;

/// Records the calls of its functions, and runs for `ticks` ticks.
struct Step : TreeTask {
    std::string name;
    int ticks = 1, left = 0;
    bool fails = false;
    void OnCreate() override { heard.push_back("create " + name); }
    void OnStart() override {
        heard.push_back("start " + name);
        // Set anew at each start, so that a repeated task runs for its full length again.
        left = ticks;
    }
    TaskStatus OnTick() override {
        // With `ticks` = 2 the first tick leaves 1 and goes on, and the second leaves 0 and ends.
        // A value of 1 or less ends on the first tick.
        if (--left > 0) return TaskStatus::Running;
        return fails ? TaskStatus::Failure : TaskStatus::Success;
    }
    void OnAbort() override { heard.push_back("abort " + name); }
    void OnEnd() override { heard.push_back("end " + name); }
    void OnTriggerEnter(Object& other) override { heard.push_back(name + " touches " + other.name); }
    FIELDS(Step, name, ticks, fails)
};

/// Counts how often the task has run, in a field and in a variable.
struct Count : TreeTask {
    Shared<int> total = 10;
    int runs = 0;
    // `runs` isn't reset between runs, so the first adds 1, the second 2 and the third 3.
    void OnStart() override { total.Set(*total + ++runs); }
    FIELDS(Count, total)
};

struct Near : TreeTask {
    SharedObject target;
    Shared<float> distance = 2;
    TaskStatus OnTick() override {
        // A target that was destroyed is expected to read as null, so the condition fails and no
        // distance is measured.
        if (!*target) return TaskStatus::Failure;
        float apart = glm::distance((*target)->Position(), Owner().Position());
        return apart < *distance ? TaskStatus::Success : TaskStatus::Failure;
    }
    FIELDS(Near, target, distance)
};

/// Starts a routine that goes on after the task has ended.
struct Fuse : TreeTask {
    void OnStart() override { Run(Burn()); }
    // The task never ends by itself. It needs a rule around it, such as `parallel`, that ends it.
    TaskStatus OnTick() override { return TaskStatus::Running; }
    Routine Burn() {
        co_await Seconds(0.5);
        heard.push_back("bang");
    }
    FIELDS(Fuse)
};

struct Die : TreeTask {
    // Stops the tree while the tree is in the middle of starting this task.
    void OnStart() override { Tree().Stop(); }
    FIELDS(Die)
};

struct Odd : TreeTask {
    void OnStart() override { throw Error("only odd supported"); }
    FIELDS(Odd)
};

struct BehaviourTreeTest : testing::Test {
    Folder folder;
    std::unique_ptr<TestEngine> test;
    BehaviourTree* tree = nullptr;

    void Load(std::string_view behaviour) {
        folder.Write("Imp.Behaviour.yaml", behaviour);
        folder.Write("Imp.Template.yaml", "BehaviourTree: {behaviour: Imp}");
        // The old engine goes first, and its tasks may still record calls while they are
        // destroyed. The record is therefore emptied after that and before the new engine starts.
        test = nullptr;
        heard.clear();
        test = std::make_unique<TestEngine>(EngineOptions{.content = {folder.path}});
        auto& types = Engine::Types();
        types.Add<Step>();
        types.Add<Count>();
        types.Add<Near>();
        types.Add<Fuse>();
        types.Add<Die>();
        types.Add<Odd>();
        tree = LoadAsset<Template>("Imp")->Copy().Find<BehaviourTree>();
    }
    std::vector<std::string> After(int frames) {
        test->Frames(frames);
        return std::exchange(heard, {});
    }
};

}  // namespace

TEST_F(BehaviourTreeTest, GoesOnFromTheRunningChildUntilItIsComplete) {
    Load(R"(
sequence:
  - Step: {name: a, ticks: 2}
  - selector:
      - Step: {name: b, fails: true}
      - Step: {name: c}
  - Step: {name: d, ticks: 3}
)");
    // All tasks are created before the first one starts, also those whose turn comes later.
    EXPECT_THAT(After(1), ElementsAre("create a", "create b", "create c", "create d", "start a"));
    // A child that ends hands over within the same frame: b fails, so the selector tries c, and d
    // starts at once.
    EXPECT_THAT(After(1), ElementsAre("end a", "start b", "end b", "start c", "end c", "start d"));
    EXPECT_TRUE(tree->IsRunning());
    // d needs two more frames. The tree then rests, since a finished tree doesn't start again by
    // itself.
    EXPECT_THAT(After(9), ElementsAre("end d"));
    EXPECT_FALSE(tree->IsRunning());
    tree->Start();
    EXPECT_THAT(After(1), ElementsAre("start a"));
    tree->Owner().SetActive(false);
    // Switching the object off ends the running task without "abort".
    EXPECT_THAT(After(1), ElementsAre("end a"));
}

TEST_F(BehaviourTreeTest, EveryRuleEndsAsItShould) {
    struct Case {
        const char* tree;
        int ticks;  // number of ticks until the tree ends
        bool succeeds;
    };
    // `parallel` normally waits for all children but fails as soon as one does. `until: any` waits
    // for a success, here the one at tick 4. `until: first` follows the child listed first: the
    // last Step succeeds at tick 1, yet the result is the failure at tick 3.
    for (auto& [text, ticks, succeeds] : std::vector<Case>{
             {"sequence: []", 1, true},
             {"selector: []", 1, false},
             {"random: [Step, Step]", 1, true},
             {"shuffle: [Step, {Step: {ticks: 3}}, Step]", 3, true},
             {"shuffle: []", 1, true},
             {"invert: Step", 1, false},
             {"succeed: {Step: {fails: true}}", 1, true},
             {"{repeat: Step, times: 3}", 3, true},
             {"{repeat: {Step: {fails: true}}, until: failure}", 1, true},
             {"{repeat: {FlagIs: {flag: $late}}, until: success}", 5, true},
             {"parallel: [{Step: {ticks: 2}}, {Step: {ticks: 4}}]", 4, true},
             {"parallel: [{Step: {ticks: 2, fails: true}}, {Step: {ticks: 4}}]", 2, false},
             {"{parallel: [{Step: {ticks: 2, fails: true}}, {Step: {ticks: 4}}], until: any}", 4, true},
             {"{parallel: [{Step: {ticks: 3, fails: true}}, Fuse, Step], until: first}", 3, false},
         }) {
        // `last` runs only if the rule before it succeeds, so "end last" as the final record shows
        // success. It ends in the frame in which it starts and so adds no tick. Its creation is
        // recorded in any case, so `heard` isn't empty.
        Load("sequence:\n  - " + std::string(text) + "\n  - Step: {name: last}");
        int taken = 1;
        // A tree that never ends gives up after 20 frames and fails the comparison below.
        for (test->Frames(); tree->IsRunning() && taken < 20; ++taken) {
            // Four frames have passed by now, so `$late` first counts in the fifth, which is the
            // number the case expects.
            if (taken == 4) tree->variables.Set("late", true);
            test->Frames();
        }
        EXPECT_EQ(taken, ticks) << text;
        EXPECT_EQ(heard.back() == "end last", succeeds) << text;
    }
}

TEST_F(BehaviourTreeTest, ShuffledChildrenTakeTurnsInRandomOrder) {
    Load("repeat: {shuffle: [{Step: {name: a}}, {Step: {name: b}}, {Step: {name: c}}]}");
    std::string order;
    for (auto& call : After(100))
        if (call.starts_with("start ")) order += call.back();
    ASSERT_EQ(order.size(), 300u);
    // This holds for the first round only. Later rounds must also begin with c, as "cab" and "cba"
    // below show.
    EXPECT_NE(order[0], 'c') << "the last child never begins";
    EXPECT_EQ(std::ranges::adjacent_find(order), order.end()) << "none runs twice in a row: " << order;
    std::set<std::string> rounds;
    for (std::size_t at = 0; at < order.size(); at += 3) rounds.insert(order.substr(at, 3));
    // A set is sorted, so the six possible orders can be listed alphabetically.
    EXPECT_THAT(rounds, ElementsAre("abc", "acb", "bac", "bca", "cab", "cba"));
}

TEST_F(BehaviourTreeTest, AConditionInterruptsAndTakesOver) {
    Load(R"(
selector:
  - while: {Near: {target: $Target}}
    Step: {name: bite, ticks: 99}
  - Step: {name: follow, ticks: 99}
)");
    auto& prey = Object::Make("Prey");
    prey.SetPosition({5, 0, 0});
    tree->variables.Set("Target", &prey);
    // Prey is 5 away and the default distance of Near is 2, so the condition fails and the second
    // branch runs.
    EXPECT_THAT(After(2), ElementsAre("create bite", "create follow", "start follow"));
    prey.SetPosition({1, 0, 0});
    // At a distance of 1 the condition holds. It is checked again while the lower branch runs, and
    // that branch is aborted long before its 99 ticks are over.
    EXPECT_THAT(After(2), ElementsAre("abort follow", "end follow", "start bite"));
    tree->OnTriggerEnter(prey);
    // Only the running task hears of the touch; `follow` doesn't.
    EXPECT_THAT(After(2), ElementsAre("bite touches Prey"));
    prey.Destroy();
    EXPECT_THAT(After(2), ElementsAre("abort bite", "end bite", "start follow"));
}

TEST_F(BehaviourTreeTest, VariablesReachTasksThatAreBoundAlready) {
    Load(R"(
variables: {sum: 100}
repeat:
  sequence:
    - Count: {total: $sum}
    - Count
    - Count: {total: $global.all}
)");
    auto& other = *tree->Owner().Copy().Find<BehaviourTree>();
    test->Frames(2);
    // 100 + 1 + 2, because a task keeps the values of its fields after it has ended.
    EXPECT_EQ(*tree->variables.Find<int>("sum"), 103);
    tree->variables.Set("sum", 0);
    test->Frames();
    // The variable began at 0 again, but the task has counted two runs, so the third adds 3.
    EXPECT_EQ(*tree->variables.Find<int>("sum"), 3);
    // The copy has variables of its own and didn't see the reset: 100 + 1 + 2 + 3.
    EXPECT_EQ(*other.variables.Find<int>("sum"), 106);
    // Both trees add 1 + 2 + 3 to the same variable. It begins at 0, not at the 10 that the field
    // has when it is not bound.
    EXPECT_EQ(*Engine::TreeVariables().Find<int>("all"), 12);
    EXPECT_EQ(FailureOf([&] { tree->variables.Set("sum", true); }), "$sum is a whole number, not a flag");
}

TEST_F(BehaviourTreeTest, RoutinesOutliveTheirTaskAndTasksMayStopTheTree) {
    Load("{parallel: [Fuse, {Step: {ticks: 3}}], until: any}");
    // The Step ends the `parallel` at its third tick, long before the half second of Fuse is over,
    // and the routine still finishes.
    EXPECT_THAT(After(40), testing::Contains("bang"));

    Load("selector: [{sequence: [Die, Step]}, {Step: {name: never}}]");
    // "create " belongs to the Step without a name behind Die. Neither it nor `never` starts, so
    // stopping doesn't count as a failure that the selector would answer with its next child.
    EXPECT_THAT(After(3), ElementsAre("create ", "create never"));
    EXPECT_FALSE(tree->IsRunning());
}

TEST_F(BehaviourTreeTest, AFailingTaskIsLoggedOnceAndAnotherBehaviourTakesOver) {
    // The task can't succeed, so the rule keeps starting it. The five frames must still leave a
    // single error.
    Load("{repeat: Odd, until: success}");
    test->Frames(5);
    EXPECT_THAT(test->TakeErrors(), ElementsAre("Imp.BehaviourTree, Odd: only odd supported"));
    tree->SetBehaviour(nullptr);
    // A tree without a behaviour may be started; it just doesn't run.
    tree->Start();
    test->Frames();
    EXPECT_FALSE(tree->IsRunning());
}

TEST_F(BehaviourTreeTest, WhatIsWrongInAFileIsNamed) {
    Load(R"(variables: {none: 1}
sequence:
  - Stpe
  - Step: {nmae: x}
  - Near: {target: Prey}
  - Count: {total: $x}
  - Near: {distance: $x}
  - {invert: Step, Die: , times: 2}
  - {parallel: [Step], until: ever}
  - {while: Step}
  - Step
)");
    // Messages follow the lines of the file, except that the unused variable comes last: that is
    // known only when all nodes have been read. Count makes `$x` a whole number, so the later use
    // as a distance is the one reported.
    EXPECT_THAT(test->TakeErrors(),
                ElementsAre("Imp.Behaviour.yaml:3: there is no rule or task \"Stpe\"",
                            "Imp.Behaviour.yaml:4: Step has no field \"nmae\"",
                            "Imp.Behaviour.yaml:5: Near.target: objects come from a variable, as in $Target",
                            "Imp.Behaviour.yaml:7: Near: $x is a whole number, not a number",
                            "Imp.Behaviour.yaml:8: \"Die\" needs a node of its own",
                            "Imp.Behaviour.yaml:8: only \"repeat\" has \"times\"",
                            "Imp.Behaviour.yaml:9: \"until: ever\" has no meaning here",
                            "Imp.Behaviour.yaml:10: a node names a rule or a task",
                            "Imp.Behaviour.yaml:1: no task uses $none"));
    heard.clear();
    test->Frames();
    EXPECT_THAT(heard, testing::Contains("start "));  // the tree runs without its invalid nodes
}
