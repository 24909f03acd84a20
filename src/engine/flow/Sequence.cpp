/*
 * Plays tweens on a common timeline by being a tween itself, whose progress is the time of its
 * parts. Show() turns the eased value into seconds and moves the parts forward or back to that
 * moment, and `shown` remembers where they stand. Each added part can lengthen the sequence.
 */
#include "engine/flow/Sequence.h"

#include <algorithm>

namespace {

/// A moment of a sequence at which a function is called. It is a tween that changes nothing.
struct MomentState : TweenState {
    void Begin() override {}
    void Show(float) override {}
};

struct SequenceState : TweenState {
    struct Part {
        double at;
        std::shared_ptr<TweenState> tween;
    };
    std::vector<Part> parts;  // sorted by the time when each part starts
    double lastAppended = 0, shown = 0;

    void Add(double at, std::shared_ptr<TweenState> tween) {
        if (tween->loops == Endless) tween->loops = 1;  // an endless part would never let the following ones start
        tween->inSequence = true;
        seconds = std::max(seconds, at + tween->Length());
        // A part goes behind those with the same start, so they run in the order in which they
        // were added.
        auto after = std::upper_bound(parts.begin(), parts.end(), at, [](double a, auto& part) { return a < part.at; });
        parts.insert(after, {at, std::move(tween)});
    }

    void Begin() override {}
    void Show(float eased) override {
        double to = std::clamp(double(eased), 0.0, 1.0) * seconds;
        if (eased >= 1) to = seconds;
        if (to >= shown)
            Forward(to);
        else
            Back(to);
        shown = to;
    }
    // With yoyo, the parts stay where they are. Otherwise, going to -1, before the start of the
    // sequence, rewinds those that have begun.
    void EndLoop(float eased) override {
        Show(eased);
        if (yoyo) return;
        Back(-1);
        shown = 0;
    }
    void End() override {
        TweenState::End();
        for (auto& part : std::exchange(parts, {})) part.tween->End();
    }

private:
    void Forward(double to) {
        // The copied pointer keeps the tween alive if GoTo() leads to End(), which empties the
        // list.
        for (std::size_t i = 0; i < parts.size() && parts[i].at <= to; ++i)
            if (auto tween = parts[i].tween; !tween->reached) tween->GoTo(to - parts[i].at);
    }
    // Goes from last to first, so that the earlier of two parts that change the same value has the
    // last word. With parts at 0 and 0.1, each 0.1 long, going back to 0.05 sends the second to
    // -0.05, then the first to 0.05.
    void Back(double to) {
        for (std::size_t i = parts.size(); i-- > 0;)
            if (auto [at, tween] = parts[i]; at <= shown && to < at + tween->Length()) tween->GoTo(to - at);
    }
};

SequenceState& In(TweenState& state) {
    return static_cast<SequenceState&>(state);
}

}  // namespace

Sequence::Sequence(const Mortal& owner) : Tween(owner, std::make_shared<SequenceState>(), 0) {
    // Linear, so that time passes evenly for the parts.
    state->ease = Ease::Linear;
}

Sequence& Sequence::Insert(float at, const Tween& tween) {
    if (tween.state && state) In(*state).Add(at, tween.state);
    return *this;
}

Sequence& Sequence::Append(const Tween& tween) {
    // Must be set before Insert() lengthens the sequence: after 0.1 seconds of parts, this one
    // starts at 0.1, and so does one joined to it.
    In(*state).lastAppended = state->seconds;
    return Insert(float(state->seconds), tween);
}

Sequence& Sequence::Join(const Tween& tween) {
    return Insert(float(In(*state).lastAppended), tween);
}

Sequence& Sequence::Wait(float seconds) {
    state->seconds += seconds;
    In(*state).lastAppended = state->seconds;
    return *this;
}

Sequence& Sequence::CallAt(float at, std::function<void()> call) {
    auto moment = std::make_shared<MomentState>();
    moment->target = moment->companion = state->target;
    moment->completed.Subscribe(std::move(call));
    In(*state).Add(at, std::move(moment));
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    return CallAt(float(state->seconds), std::move(call));
}
