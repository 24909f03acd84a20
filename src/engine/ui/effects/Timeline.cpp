/*
 * Carries the joints of an Animator over to the `motion` of the rectangles with the same names.
 * ShowPose() does this after each step, and remembers in `shown` and `moved` what it applied last,
 * so that it can skip an equal pose and undo an old one.
 */
#include "engine/ui/effects/Timeline.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/effects/Particles.h"
#include "engine/ui/effects/Shine.h"

void Timeline::OnEnable() {
    if (playsAtOnce) Play();
}

void Timeline::Play() {
    // The exchange comes first so that `paused` is cleared even if nothing is playing.
    bool goesOn = std::exchange(paused, false) && IsPlaying();
    if (!goesOn && clip) PlayClip(clip);
    if (!IsGone()) ShowPose();
}

void Timeline::Stop() {
    Animator::OnDisable();
    ShowPose();
}

void Timeline::OnLateFrame() {
    Animator::OnLateFrame();
    if (!IsGone()) ShowPose();
}

/// Sets the `motion` of the objects, but only if the pose has changed. After the end of the clip, other components such
/// as buttons can then use `motion`.
void Timeline::ShowPose() {
    auto joints = Joints();
    if (joints == shown) return;
    // Resetting all of them first returns objects to normal that the new pose no longer mentions.
    for (auto& rectangle : std::exchange(moved, {}))
        if (rectangle) rectangle->motion = {};
    for (auto& [name, bend] : joints)
        if (auto* rectangle = Rectangle::Of(name == "whole" ? &Owner() : Owner().FindDeep(name))) {
            rectangle->motion = {bend.move, bend.scale, bend.turn.z, bend.opacity};
            moved.push_back(rectangle);
        }
    shown = std::move(joints);
}

Object& Timeline::Below(const std::string& name) const {
    // A wrong name in a clip's event thus raises an error that quotes it.
    auto* found = Owner().FindDeep(name);
    if (!found) throw Error(fmt::format("no object below it is called \"{}\"", name));
    return *found;
}

void Timeline::Show(const std::string& name) {
    Below(name).SetActive(true);
}

void Timeline::Hide(const std::string& name) {
    Below(name).SetActive(false);
}

void Timeline::Start(const std::string& name) {
    auto& object = Below(name);
    if (auto* particles = object.Find<Particles>()) particles->Play();
    if (auto* shine = object.Find<Shine>()) shine->Play();
    if (auto* timeline = object.Find<Timeline>()) timeline->Play();
}
