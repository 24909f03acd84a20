#include "core/tools/TransformRotator.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/data/Data.h"
#include "engine/data/Document.h"
#include "engine/data/Forms.h"
#include "engine/world/Object.h"

double TransformRotator::Seconds() const {
    return useUnscaledTime ? Engine::Time().Real() : Engine::Time().Game();
}

void TransformRotator::Reverse() {
    headStart = std::fmod(headStart + 2 * Seconds() * rotationSpeed, 360);
    rotationSpeed = -rotationSpeed;
}

void TransformRotator::OnFrame() {
    if (!isEnabled) return;
    auto& object = Owner();
    glm::vec3 angles{xAngle, yAngle, zAngle};
    if (useOriginalAngles) angles = ToAngles(useLocalSpace ? object.Local().rotation : object.Rotation());
    const double turned = std::fmod(headStart + Seconds() * rotationSpeed, 360);
    angles[std::clamp(int(rotationAxis), 0, 2)] = float(turned < 0 ? turned + 360 : turned);
    if (useLocalSpace)
        object.SetLocalRotation(FromAngles(angles));
    else
        object.SetRotation(FromAngles(angles));
}

void BurstTransformRotator::OnCreate() {
    originalRotationSpeed = rotationSpeed;
}

void BurstTransformRotator::Burst(float burstRotationSpeed, float duration) {
    if (!originalRotationSpeed) return;
    burst.Kill();
    burst =
        TweenTo(*this, rotationSpeed, *originalRotationSpeed, duration).From(burstRotationSpeed).Ease(Ease::OutCirc);
}

std::span<const Method> BurstTransformRotator::DescribedCalls(std::type_identity<BurstTransformRotator>) {
    static constexpr auto burst = [](void* self, const Value& argument) {
        // An event of an animation clip passes its argument as a text.
        auto numbers = ReadAs<glm::vec2>(argument.IsText() ? ParseYaml(argument.AsText(), "Burst") : argument);
        static_cast<BurstTransformRotator*>(self)->Burst(numbers[0], numbers[1]);
    };
    static constexpr Method methods[] = {{"Burst", burst}};
    return methods;
}
