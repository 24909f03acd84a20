#include "measure/Census.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/Runtime.h"
#include "core/pools/SOContext.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/flow/Strand.h"
#include "engine/flow/Tween.h"
#include "engine/world/World.h"
#include "measure/Memory.h"

static std::size_t CountTree(const Object& object) {
    std::size_t count = 1;
    for (auto* child : object.Children()) count += CountTree(*child);
    return count;
}

/// The objects that rest in pools. A pool grows up to the largest number that a battle has ever needed at once, and new
/// pools appear with new enemies and abilities. So these objects aren't leaks, but a later battle may need more.
static std::size_t PooledObjects() {
    std::size_t count = 0;
    if (Runtime::IsCreated())
        for (auto* child : Runtime::Context().Owner().Children())
            if (child->Find<PoolItem>()) count += CountTree(*child);
    return count;
}

Census Census::Take() {
    const double pooled = double(PooledObjects());
    // Each EngineLocal subscribes to the end of the engine when it is first used, which may be late in a game.
    const double globals = double(Engine::Ending().Count());
    Census now{{{"objects", double(Engine::World().ObjectCount()) - pooled},
                {"pooled_objects", pooled},
                {"globals", globals},
                {"subscriptions", -globals},
                {"timers", double(Scheduler::Count())},
                {"routines", double(Engine::Routines().Count())},
                {"tweens", double(Engine::Tweens().Count())},
                {"resident_MB", Memory::ResidentMegabytes()}},
               Memory::Kinds()};
    bool knowsSubscriptions = false;
    for (auto& [kind, count] : now.pieces) {
        now.counts["pieces"] += count;
        // Subscriptions to a Signal or a Channel. An ended subscription counts as long as somebody keeps its handle.
        if (kind.starts_with("std::_Sp_counted_ptr_inplace<") && kind.find(">::Listener,") != std::string::npos) {
            now.counts["subscriptions"] += count;
            knowsSubscriptions = true;
        }
    }
    if (!knowsSubscriptions) throw Error("the census doesn't recognise subscriptions any more");
    return now;
}

void Census::Compare(benchmark::State& state, int earlyRounds, int moreRounds, const std::function<void(int)>& play) {
    for (auto _ : state) {
        play(earlyRounds);
        auto early = Take();
        play(moreRounds);
        Take().Report(state, early);
    }
}

void Census::Report(benchmark::State& state, const Census& earlier) const {
    std::string lines;
    for (auto& [name, count] : counts) {
        state.counters["more_" + name] = count - earlier.counts.at(name);
        lines += fmt::format("\n    {}: {:g}, then {:g}", name, earlier.counts.at(name), count);
    }
    for (auto& [kind, count] : pieces)
        if (int more = count - (earlier.pieces.contains(kind) ? earlier.pieces.at(kind) : 0); more > 0)
            lines += fmt::format("\n    {} more of {:.150}", more, kind);
    state.SetLabel("goal: no more objects, timers and subscriptions, at most 5 MB more" + lines + "\n");
}
