/*
 * Advances the clips of two tracks and calls the events they pass. Once a frame OnLateFrame steps
 * `base` and then `over`: Choose picks the state, Enter and Leave switch to it, and CallEvents
 * moves the time forward from event to event. The methods that events call may change the state in
 * the middle of this, so a step compares `entries` with its earlier value before it goes on.
 * PlayClip bypasses Choose by entering `single`, a state that belongs to no Motions.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Guarded.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"
#include "engine/world/Types.h"

void RegisterAnimation(Types& types) {
    types.Add<Clip>();
    types.Add<Motions>();
    types.Add<Animator>();
}

// ---- parameters

/// Creates the values of the parameters on first use, since other components may set one before the first frame.
std::vector<float>& Animator::Values() {
    // The values follow the order of `parameters`, as the names in Motions do, so an index from
    // IndexOf fits both.
    if (values.empty() && motions)
        for (auto& [name, parameter] : motions->parameters) values.push_back(parameter.initial);
    return values;
}

void Animator::Set(std::string_view parameter, float value) {
    int index = motions ? motions->IndexOf(parameter) : -1;
    if (index >= 0) Values()[std::size_t(index)] = value;
}

void Animator::SetDamped(std::string_view parameter, float value, float damping, float passed) {
    float now = Number(parameter);
    // The exponential makes the result independent of the frame rate: with a damping of 0.1, one
    // frame of 0.1 seconds covers 63% of the distance, and so do two of 0.05. Without damping the
    // value is set at once, which also avoids a division by 0.
    Set(parameter, damping > 0 ? now + (value - now) * (1 - std::exp(-passed / damping)) : value);
}

float Animator::Number(std::string_view parameter) {
    int index = motions ? motions->IndexOf(parameter) : -1;
    return index < 0 ? 0 : Values()[std::size_t(index)];
}

// ---- clips

std::shared_ptr<Clip> Animator::ClipOf(const std::string& name, const Motions::State& state) const {
    for (auto& [replacedName, clip] : replaced)
        if (replacedName == name) return clip;
    return state.clip;
}

void Animator::ReplaceClip(const std::string& state, std::shared_ptr<Clip> clip) {
    // Removing the old entry first keeps at most one per state. With nullptr none is left, and
    // ClipOf falls back to the state's own clip.
    std::erase_if(replaced, [&](auto& entry) { return entry.first == state; });
    if (clip) replaced.emplace_back(state, std::move(clip));
}

float Animator::ClipLength(const std::string& name) const {
    auto* state = motions ? motions->states.Find(name) : nullptr;
    auto clip = state ? ClipOf(name, *state) : nullptr;
    return clip ? clip->length : 0;
}

void Animator::PlayClip(std::shared_ptr<Clip> clip) {
    single.clip = std::move(clip);
    Enter(base, single.clip ? single.clip->Name() : "", single);
}

// ---- what plays

bool Animator::IsOver(const Track& track) {
    // A track without a clip counts as over, so a triggered state without one doesn't block the
    // states below it. A looping clip is never over.
    return !track.clip || (!track.clip->loop && track.time >= track.clip->length);
}

/// Clears a trigger. Returns whether the trigger was set.
bool Animator::ConsumeTrigger(int trigger) {
    return trigger >= 0 && std::exchange(Values()[std::size_t(trigger)], 0.f) > 0.5f;
}

// Goes through the states from the top and stops at the first that may play. A state without a
// trigger plays as long as its condition holds. A triggered one needs the condition only to start,
// and then plays to its end.
void Animator::Choose(Track& track, const Motions::States& states) {
    for (auto& [name, state] : states) {
        bool playing = track.state == &state, holds = state.when.Holds(Values());
        if (state.trigger < 0) {
            if (!holds) continue;
            if (!playing || ConsumeTrigger(state.restart)) Enter(track, name, state);
            return;
        }
        // The condition is tested first, so a trigger that is set while it doesn't hold stays set
        // and can start the state later. The same goes for triggers of states below the one that
        // keeps playing.
        if (holds && ConsumeTrigger(state.trigger)) return Enter(track, name, state);
        if (playing && (state.stays || !IsOver(track))) return;
    }
    // No state fits, so the track becomes empty. For `over` this means that nothing is added to
    // `base`.
    Leave(track);
}

void Animator::Enter(Track& track, const std::string& name, const Motions::State& state) {
    Leave(track);
    track.state = &state;
    track.name = name;
    track.clip = ClipOf(name, state);
    track.time = 0;
    entered.Raise(name);
    // Starting from -1 includes the events at 0, since CallEvents leaves out those at `from`
    // itself.
    CallEvents(track, -1, 0);
}

void Animator::Leave(Track& track) {
    if (!track.state) return;
    // The track is emptied before anything is called, so a handler that enters another state
    // doesn't leave this one twice. The higher count tells the callers that the state has ended.
    auto left = std::exchange(track, {.entries = track.entries + 1});
    if (left.clip && !IsOver(left))
        for (auto& event : left.clip->events)
            if (event.always && event.at > left.time) Call(event);
    exited.Raise(left.name);
}

void Animator::Step(Track& track, const Motions::States& states, float passed) {
    auto* before = track.state;
    int entries = track.entries;
    // A clip from PlayClip isn't interrupted by the states, and Choose takes over only when it has
    // ended. Without Motions it stays, which keeps its last pose.
    if (before != &single || (IsOver(track) && motions)) Choose(track, states);
    // No time passes in the frame in which a state begins, so its clip is shown from time 0.
    if (!track.clip || track.state != before || track.entries != entries) return;
    double from = track.time;
    track.time += passed * track.state->speed.Now(Values());
    if (!track.clip->loop) track.time = std::min(track.time, double(track.clip->length));
    CallEvents(track, from, track.time);
    // When a triggered state has just ended, the next one starts in this frame instead of one
    // frame later. The state is checked again because an event may have ended it.
    if (track.state && track.state->trigger >= 0 && IsOver(track)) Choose(track, states);
}

void Animator::OnLateFrame() {
    static const Motions::States none;
    if (paused || (!motions && !base.state)) return;
    float passed = (realTime ? Engine::Time().RealDelta() : Engine::Time().Delta()) * playbackSpeed;
    Step(base, motions ? motions->states : none, passed);
    if (motions) Step(over, motions->over, passed);
    if (base.state) stepped.Raise(base.name, StateTime());
}

// Leaving the tracks raises `exited` and calls the `always` events still ahead. The parameters
// keep their values.
void Animator::OnDisable() {
    Leave(base);
    Leave(over);
}

Bend Animator::Whole() const {
    Bend bend = base.clip ? base.clip->Whole(float(base.time)) : Bend();
    return over.clip ? bend.With(over.clip->Whole(float(over.time))) : bend;
}

std::vector<Pose::Joint> Animator::Joints() const {
    auto joints = base.clip ? base.clip->Joints(float(base.time)) : std::vector<::Pose::Joint>();
    if (!over.clip) return joints;
    for (auto& [name, bend] : over.clip->Joints(float(over.time)))
        if (auto same = std::ranges::find(joints, name, &::Pose::Joint::name); same != joints.end())
            same->bend = same->bend.With(bend);
        else
            joints.push_back({name, bend});
    return joints;
}

// ---- events

/// Calls the clip's events after `from`, up to and including `to`. Stops after an event that ends the state or destroys
/// the object.
void Animator::CallEvents(Track& track, double from, double to) {
    // This copy keeps the clip alive while its events are called, even if one of them empties the
    // track.
    auto clip = track.clip;
    int entries = track.entries;
    if (!clip || clip->events.empty()) return;
    // A step may cross the end of a loop: with a length of 0.8, going from 1.5 to 1.7 visits
    // rounds 1 and 2, and calls an event at 0.75 at time 1.55 and one at 0.05 at time 1.65.
    int last = clip->loop ? int(to / clip->length) : 0;
    for (int loop = std::max(0, int(from / clip->length)); loop <= last; ++loop)
        for (auto& event : clip->events) {
            double at = event.at + double(loop) * clip->length;
            if (at <= from || at > to) continue;
            track.time = at;  // if the event ends the state, Leave() calls the later ones that are `always` called
            Call(event);
            if (track.entries != entries || IsGone()) return;
        }
    track.time = to;
}

static Value ArgumentOf(const Clip::Event& event) {
    if (event.text == "true" || event.text == "false") return Value(event.text == "true");
    return event.text.empty() ? Value() : Value(event.text);
}

void Animator::Call(const Clip::Event& event) {
    auto& components = Owner().Components();
    // Uses an index and reads the size anew each time, since a called method may add or remove
    // components.
    for (std::size_t i = 0; i < components.size(); ++i) {
        auto& known = components[i]->Class();
        void* self = known.self(components[i]);
        auto* method = known.type ? known.type->FindMethod(event.call, self) : nullptr;
        if (!method) continue;
        Guarded(*components[i], [&] { method->call(self, ArgumentOf(event)); });
    }
}
