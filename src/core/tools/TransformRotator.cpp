#include "core/tools/TransformRotator.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"

void TransformRotator::OnFrame() {
    if (!isEnabled) return;
    auto& object = Owner();
    glm::vec3 angles{xAngle, yAngle, zAngle};
    if (useOriginalAngles) angles = ToAngles(useLocalSpace ? object.Local().rotation : object.Rotation());
    const double seconds = useUnscaledTime ? Engine::Time().Real() : Engine::Time().Game();
    const double turned = std::fmod(seconds * rotationSpeed, 360);
    angles[int(rotationAxis)] = float(turned < 0 ? turned + 360 : turned);
    if (useLocalSpace)
        object.SetLocalRotation(FromAngles(angles));
    else
        object.SetRotation(FromAngles(angles));
}

void BurstTransformRotator::OnCreate() {
    originalRotationSpeed = rotationSpeed;
}

void BurstTransformRotator::Burst(float burstRotationSpeed, float duration) {
    burst.Kill();
    burst = TweenTo(*this, rotationSpeed, originalRotationSpeed, duration).From(burstRotationSpeed).Ease(Ease::OutCirc);
}
