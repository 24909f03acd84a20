/*
 * Builds tweens for the position, rotation and scale of an object from getters and setters. The
 * plain moves go through Change(), while the punch and shake effects take a tween to a fixed value
 * and combine it with a second one through Beside().
 */
#include "engine/flow/Moves.h"

#include "engine/flow/Wobble.h"

/// Creates a tween for a value of an object that has a getter and a setter.
template <class Get, class T>
static TweenOf<T> Change(Object& object, Get get, void (Object::*set)(T), T to, float seconds) {
    // Both lambdas refer to the object, so they must not be called after its end. T is deduced
    // from the setter and from `to`, which only agree if the setter takes its parameter by value.
    return TweenTo(
        object, [&object, get] { return get(object); }, [&object, set](const T& value) { (object.*set)(value); }, to,
        seconds);
}

TweenOf<glm::vec3> MoveTo(Object& object, glm::vec3 position, float seconds) {
    return Change(
        object, [](Object& o) { return o.Position(); }, &Object::SetPosition, position, seconds);
}

TweenOf<glm::vec3> MoveLocalTo(Object& object, glm::vec3 position, float seconds) {
    return Change(
        object, [](Object& o) { return o.Local().position; }, &Object::SetLocalPosition, position, seconds);
}

TweenOf<glm::quat> TurnLocalTo(Object& object, glm::quat rotation, float seconds) {
    return Change(
        object, [](Object& o) { return o.Local().rotation; }, &Object::SetLocalRotation, rotation, seconds);
}

TweenOf<glm::vec3> ScaleTo(Object& object, glm::vec3 scale, float seconds) {
    return Change(
        object, [](Object& o) { return o.Local().scale; }, &Object::SetLocalScale, scale, seconds);
}

TweenOf<glm::vec3> PunchScale(Object& object, glm::vec3 by, float seconds) {
    // The number 1 selects the overload that uses the same scale for all axes.
    return ScaleTo(object, 1, seconds).Beside(PunchBy(by, seconds));
}

TweenOf<glm::vec3> ShakePosition(Object& object, glm::vec3 strength, float seconds, int vibrato) {
    return MoveLocalTo(object, {}, seconds).Beside(ShakeBy(strength, seconds, vibrato));
}

TweenOf<glm::vec3> ShakeRotation(Object& object, glm::vec3 degrees, float seconds, int vibrato) {
    // Change() doesn't fit here: the object takes a quaternion, but the strength is given per
    // axis, so each read and write converts.
    return TweenTo(
               object, [&object] { return ToAngles(object.Local().rotation); },
               [&object](glm::vec3 angles) { object.SetLocalRotation(FromAngles(angles)); }, {}, seconds)
        .Beside(ShakeBy(degrees, seconds, vibrato));
}
