/*
 * Measures what a frame costs for sixty animated enemies and, separately, for a thousand moving
 * objects. The enemies come from YAML files that the benchmark writes into a folder, which then
 * serves as the engine's content. Each copy of the template joins a behaviour tree, an Animator
 * and a component that feeds both with variables on every frame. A counter tells afterwards how
 * many fighters were really running.
 */
#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/flow/Moves.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/Folder.h"

namespace {

// An empty target counts as not near, and the limit itself is excluded: at a distance of exactly 3
// the result is Failure, at 2.9 it is Success.
struct Near : TreeTask {
    SharedObject target;
    float distance = 3;
    TaskStatus OnTick() override {
        bool near = *target && glm::distance((*target)->Position(), Owner().Position()) < distance;
        return near ? TaskStatus::Success : TaskStatus::Failure;
    }
    FIELDS(Near, target, distance)
};

struct Walk : TreeTask {
    TaskStatus OnTick() override { return TaskStatus::Running; }
    FIELDS(Walk)
};

/// Sets the variables of the object's behaviour tree and Animator each frame, as an enemy does.
struct Fighter : Component {
    // The benchmark sets both pointers after copying the template. OnFrame uses them unchecked, so
    // they must be set before the first engine frame.
    BehaviourTree* tree = nullptr;
    Animator* animator = nullptr;
    void OnFrame() override {
        tree->variables.Set("AttackCooldown", 1.f);
        for (auto* name : {"Speed", "WalkRunBlend", "AttackSpeed"}) animator->Set(name, 1);
        animator->Set("IsRun", true);
    }
    FIELDS(Fighter)
};

}  // namespace

/// Goal: a few microseconds for each fighter in a frame.
static void SixtyFightersThinkAndMove(benchmark::State& state) {
    Folder folder;
    // A fighter at the origin is about 12.7 units from the hero at (9, 0, 9), so Near fails for
    // both 3 and 1, and Hit stays false. That leaves the parallel branch, where the inverted Near
    // succeeds and Walk keeps running.
    folder.Write("Imp.Behaviour.yaml", R"(
selector:
  - while: {Near: {target: $Target}}
    sequence: [Walk, Walk, Walk]
  - while: {FlagIs: {flag: $Hit}}
    sequence: [{SetFlag: {flag: $Hit, value: false}}, Walk]
  - parallel: [Walk, {repeat: {sequence: [{invert: {Near: {target: $Target, distance: 1}}}, Walk]}}]
    until: first
)");
    folder.Write("Walk.Clip.yaml", R"(
{length: 0.5, loop: true, poses: [{at: 0, whole: {squash: 0.9}, leg: {turn: [30, 0, 0]}}, {at: 0.2, leg: {turn: [-30, 0, 0]}}]}
)");
    folder.Write("Imp.Motions.yaml", R"(
parameters: {IsDead: false, IsRun: false, InFly: false, Speed: 1, WalkRunBlend: 0, AttackSpeed: 1, Attack: trigger}
states:
  Death: {clip: Walk, when: IsDead}
  Attack: {clip: Walk, on: Attack}
  Fly: {clip: Walk, when: InFly}
  Run: {clip: Walk, when: IsRun, speed: Speed}
)");
    folder.Write("Imp.Template.yaml", "{Animator: {motions: Imp}, BehaviourTree: {behaviour: Imp}, Fighter: }");
    Engine engine({.data = folder.path, .content = {folder.path}});
    // The behaviour and the template name these types, so they must be known before LoadAsset
    // reads the files.
    Engine::Types().Add<Near>();
    Engine::Types().Add<Walk>();
    Engine::Types().Add<Fighter>();
    auto& hero = Object::Make("Hero");
    hero.SetPosition({9, 0, 9});
    for (int i = 0; i < 60; ++i) {
        auto& fighter = *LoadAsset<Template>("Imp")->Copy().Find<Fighter>();
        fighter.tree = fighter.Owner().Find<BehaviourTree>();
        fighter.animator = fighter.Owner().Find<Animator>();
        fighter.tree->variables.Set("Target", &hero);
        fighter.tree->variables.Set("Hit", false);
    }
    engine.Frame(1 / 60.f);
    int running = 0;
    for (auto _ : state) {
        engine.Frame(1 / 60.f);
        for (auto* root : Engine::Scenes().Kept().Roots())
            if (auto* animator = root->Find<Animator>()) benchmark::DoNotOptimize(animator->Whole());
    }
    // Adds 1 only if the tree is running and the Animator is in Run, so 60 means that the timed
    // frames had the intended load.
    for (auto* root : Engine::Scenes().Kept().Roots())
        if (auto* fighter = root->Find<Fighter>())
            running += fighter->tree->IsRunning() && fighter->animator->State() == "Run";
    state.counters["running"] = running;
}
BENCHMARK(SixtyFightersThinkAndMove)->Unit(benchmark::kMicrosecond);

static void ThousandTweens(benchmark::State& state) {
    Engine engine({});
    for (int i = 0; i < 1000; ++i) MoveTo(Object::Make("moving"), {1, 2, 3}, 1).Yoyo();
    for (auto _ : state) engine.Frame(1 / 60.f);
}
BENCHMARK(ThousandTweens)->Unit(benchmark::kMicrosecond);
