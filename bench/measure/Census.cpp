#include "measure/Census.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/flow/Strand.h"
#include "engine/flow/Tween.h"
#include "engine/world/World.h"
#include "measure/Memory.h"

Census Census::Take() {
    Census now{{{"objects", double(Engine::World().ObjectCount())},
                {"timers", double(Scheduler::Count())},
                {"routines", double(Engine::Routines().Count())},
                {"tweens", double(Engine::Tweens().Count())},
                {"resident_MB", Memory::ResidentMegabytes()}},
               Memory::Kinds()};
    for (auto& [kind, count] : now.pieces) {
        now.counts["pieces"] += count;
        // Subscriptions to a Signal or a Channel. An ended subscription counts as long as somebody keeps its handle.
        if (kind.starts_with("std::_Sp_counted_ptr_inplace<") && kind.find(">::Listener,") != std::string::npos)
            now.counts["subscriptions"] += count;
    }
    if (!now.counts.contains("subscriptions")) throw Error("the census doesn't recognise subscriptions any more");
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
