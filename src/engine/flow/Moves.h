#pragma once

#include "engine/flow/Tween.h"
#include "engine/world/Object.h"

/// MoveTo uses world coordinates. The functions after it use the coordinates of the object's parent.
TweenOf<glm::vec3> MoveTo(Object&, glm::vec3 position, float seconds);

TweenOf<glm::vec3> MoveLocalTo(Object&, glm::vec3 position, float seconds);
TweenOf<glm::quat> TurnLocalTo(Object&, glm::quat rotation, float seconds);
TweenOf<glm::vec3> ScaleTo(Object&, glm::vec3 scale, float seconds);
inline TweenOf<glm::vec3> ScaleTo(Object& object, float scale, float seconds) {
    return ScaleTo(object, glm::vec3(scale), seconds);
}

/// For the parameters, see PunchBy and ShakeBy.
TweenOf<glm::vec3> PunchScale(Object&, glm::vec3 by, float seconds);
/// Rotates by at most `degrees` around each axis. On a canvas, only use z.
TweenOf<glm::vec3> ShakeRotation(Object&, glm::vec3 degrees, float seconds, int vibrato = 10);
TweenOf<glm::vec3> ShakePosition(Object&, glm::vec3 strength, float seconds, int vibrato = 10);
