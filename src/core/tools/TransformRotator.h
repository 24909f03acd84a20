#pragma once

#include <optional>

#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

/// Rotates its object by an angle that depends only on the time, so that all objects with the same speed turn in step.
class TransformRotator : public Component {
public:
    enum class RotationAxis { x, y, z };
    bool isEnabled = true;

    /// Reverses the direction of rotation, starting at the current angle.
    void Reverse();
    void OnFrame() override;

protected:
    float rotationSpeed = 0;  // speed in degrees a second

private:
    double Seconds() const;

    double headStart = 0;  // degrees added to the angle, so that Reverse() causes no jump
    bool useUnscaledTime = false, useLocalSpace = false;
    RotationAxis rotationAxis = RotationAxis::y;
    bool useOriginalAngles = false;  // keeps the object's angles on the other axes, instead of xAngle, yAngle, zAngle
    float xAngle = 90, yAngle = 0, zAngle = 0;

public:
    FIELDS(TransformRotator, isEnabled, useUnscaledTime, rotationSpeed, rotationAxis, useOriginalAngles, useLocalSpace,
           xAngle, yAngle, zAngle)
};
NAMES(TransformRotator::RotationAxis, x, y, z)

/// A rotator that can be sped up for a while. No scene of the game uses it.
class BurstTransformRotator : public TransformRotator {
public:
    void Burst(float burstRotationSpeed, float duration);
    void OnCreate() override;

    FIELDS_WITH_BASE(BurstTransformRotator, TransformRotator)
    /// In content, Burst takes both of its arguments as one list: `Burst([720, 0.5])`.
    static std::span<const Method> DescribedCalls(std::type_identity<BurstTransformRotator>);

private:
    std::optional<float> originalRotationSpeed;  // the speed without a burst; empty until OnCreate()
    Tween burst;
};
