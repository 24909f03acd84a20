#pragma once

#include <deque>

#include "engine/animation/Pose.h"
#include "engine/flow/Curve.h"
#include "engine/world/Assets.h"

/// One movement of a body: the poses of its joints at some moments, and the events on the way:
///
///     length: 0.8
///     events: [{at: 0.45, call: OnAttack}]
///     poses:
///       - {at: 0}
///       - {at: 0.35, whole: {squash: 0.7}, leftArm: {turn: [-120, 0, 0]}}
///       - {at: 0.45, whole: {squash: 1.2, move: [0, 0, 0.3]}, leftArm: {turn: [70, 0, 0]}}
///       - {at: 0.8}
///
/// The movement runs smoothly through the poses. Joints that a pose doesn't name return to rest in it, unless the clip
/// is `sparse`. `whole` is the body as one piece, around the point between its feet.
class Clip : public Asset {
public:
    /// Calls the method `call` of every component on the animator's object that has it. `text`, unless empty, is its
    /// argument.
    struct Event {
        float at = 0;
        std::string call, text;
        bool always = false;  ///< also called if the clip is interrupted before the event
        FIELDS(Event, at, call, text, always)
    };
    struct Moment {
        float at = 0;
        OrderedMap<std::string, Bend> joints;
    };

    float length = 0;
    bool loop = false;
    bool sparse = false;  ///< a pose doesn't affect the joints that it doesn't name, instead of returning them to rest
    std::vector<Event> events;
    std::vector<Moment> poses;

    /// How often a second the joints of At() change. Each change needs a new picture of the body, so they change less
    /// often than there are frames. Whole() changes in every frame, since it only moves and stretches the picture.
    static constexpr float StepsPerSecond = 20;
    const Pose& At(float time) const;
    Bend Whole(float time) const;
    /// All joints that aren't at rest, including `whole`. Unlike those of At(), they change in every frame.
    std::vector<Pose::Joint> Joints(float time) const;

    void OnLoad() override;

    FIELDS(Clip, length, loop, sparse, events, poses)

private:
    /// The curves of one joint, one for each of the ten numbers of its Bend. The curve of a number that is at rest in
    /// all poses is empty.
    struct Path {
        std::string joint;
        Curve numbers[10];
        Bend At(float time) const;
    };
    Path PathOf(const std::string& joint) const;
    float InLoop(float time) const;

    Path whole;
    std::vector<Path> paths;
    std::deque<Pose> made;
    std::vector<const Pose*> steps;
};

template <>
struct Describe<Clip::Moment> {
    static Type Make();
};
