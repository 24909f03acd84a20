/*
 * Turns the poses of a clip into curves when it loads, and gives the body's bends at a time.
 * OnLoad sorts the events, builds a Path for each joint and samples the paths into the fixed poses
 * that At() returns. Whole() and Joints() evaluate the curves anew instead, so they move smoothly
 * between those samples.
 */
#include "engine/animation/Clip.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"

// Numbers 0 to 2 are the move, 3 to 5 the turn, 6 to 8 the scale and 9 the opacity; 7, for
// example, is scale.y.
static float& Number(Bend& bend, int i) {
    if (i == 9) return bend.opacity;
    auto& part = i < 3 ? bend.move : i < 6 ? bend.turn : bend.scale;
    return part[i % 3];
}

Bend Clip::Path::At(float time) const {
    Bend bend;
    for (int i = 0; i < 10; ++i)
        if (!numbers[i].IsEmpty()) Number(bend, i) = numbers[i].At(time);
    return bend;
}

Clip::Path Clip::PathOf(const std::string& joint) const {
    Path path{joint, {}};
    for (int i = 0; i < 10; ++i) {
        std::vector<Curve::Point> points;
        Bend rest;
        bool moves = false;
        for (auto& pose : poses) {
            auto* bend = pose.joints.Find(joint);
            // In a sparse clip the curve runs straight on to the next pose that names the joint.
            // Otherwise the missing joint adds a point at rest.
            if (!bend && sparse) continue;
            points.push_back({pose.at, Number(bend ? const_cast<Bend&>(*bend) : rest, i)});
            moves |= points.back().value != Number(rest, i);
        }
        // Closes the loop: if the last pose is at 0.8 of a clip of length 1, the curve returns to
        // its first value at 1 instead of jumping there.
        if (loop && moves && points.back().time < length) points.push_back({length, points.front().value});
        if (moves) path.numbers[i] = Curve(std::move(points));
    }
    return path;
}

void Clip::OnLoad() {
    if (length <= 0) {
        // Set before the error is thrown, so that code that divides by the length, such as
        // Animator::StateTime, never meets a 0.
        length = 1;
        throw Error("a clip needs a length above 0");
    }
    // CallEvents relies on this order. Events at the same moment keep the order in which they were
    // written.
    std::stable_sort(events.begin(), events.end(), [](auto& a, auto& b) { return a.at < b.at; });
    for (auto& pose : poses)
        for (auto& [joint, bend] : pose.joints)
            if (joint != "whole" && std::none_of(paths.begin(), paths.end(), [&](auto& p) { return p.joint == joint; }))
                paths.push_back(PathOf(joint));
    whole = PathOf("whole");
    // A length of 0.8 gives 16 steps, at 0, 0.05 and so on up to 0.75. If only `whole` moves, a
    // single step at rest is enough.
    int count = paths.empty() ? 1 : int(std::ceil(length * StepsPerSecond));
    for (int i = 0; i < count; ++i) {
        Pose pose;
        for (auto& path : paths) pose.joints.push_back({path.joint, path.At(float(i) / StepsPerSecond)});
        std::erase_if(pose.joints, [](auto& joint) { return joint.bend == Bend(); });
        // Equal poses share one address, and so one cached picture. `made` is a deque because
        // adding to it leaves the addresses in `steps` valid.
        auto same = std::find_if(made.begin(), made.end(), [&](auto& one) { return one.joints == pose.joints; });
        if (pose.joints.empty())
            steps.push_back(&Pose::AtRest());
        else
            steps.push_back(same != made.end() ? &*same : &made.emplace_back(std::move(pose)));
    }
}

float Clip::InLoop(float time) const {
    return loop && length > 0 ? std::fmod(time, length) : std::min(time, length);
}

const Pose& Clip::At(float time) const {
    if (steps.empty()) return Pose::AtRest();
    auto step = std::size_t(std::max(0.f, InLoop(time) * StepsPerSecond));
    // At the end of a clip of length 0.8 the step would be 16, one past the last, so the last one
    // is used.
    return *steps[std::min(step, steps.size() - 1)];
}

Bend Clip::Whole(float time) const {
    return whole.At(InLoop(time));
}

std::vector<Pose::Joint> Clip::Joints(float time) const {
    std::vector<Pose::Joint> joints{{"whole", Whole(time)}};
    for (auto& path : paths) joints.push_back({path.joint, path.At(InLoop(time))});
    std::erase_if(joints, [](auto& joint) { return joint.bend == Bend(); });
    return joints;
}

Type Describe<Clip::Moment>::Make() {
    Type type = described::Common<Clip::Moment>(Type::Kind::Custom, "pose");
    // Each key other than `at` is the name of a joint.
    type.read = [](void* place, const Value& from, Reading& how) {
        auto& moment = *static_cast<Clip::Moment*>(place);
        for (auto& [key, value] : from.AsMap()) {
            if (key == "at")
                moment.at = ReadAs<float>(value);
            else
                ReadInto(value, &moment.joints[key], TypeOf<Bend>(), how);
        }
    };
    type.write = [](const void* place) {
        auto& moment = *static_cast<const Clip::Moment*>(place);
        Value written(Value::Map{{"at", moment.at}});
        for (auto& [joint, bend] : moment.joints) written.Set(joint, Write(bend));
        return written;
    };
    return type;
}
