#pragma once

#include <optional>

#include "engine/flow/Tween.h"
#include "engine/world/Component.h"

/// Turns its object by the clock, so that all of one speed turn in step.
class TransformRotator : public Component {
public:
    enum class RotationAxis { x, y, z };
    bool isEnabled = true;

    /// Turns the other way from now on, from where it stands.
    void Reverse();
    void OnFrame() override;

protected:
    float rotationSpeed = 0;  // degrees a second

private:
    double Seconds() const;

    double headStart = 0;  // degrees
    bool useUnscaledTime = false, useLocalSpace = false;
    RotationAxis rotationAxis = RotationAxis::y;
    bool useOriginalAngles = false;  // on the other axes; or else these
    float xAngle = 90, yAngle = 0, zAngle = 0;

public:
    FIELDS(TransformRotator, isEnabled, useUnscaledTime, rotationSpeed, rotationAxis, useOriginalAngles, useLocalSpace,
           xAngle, yAngle, zAngle)
};
NAMES(TransformRotator::RotationAxis, x, y, z)

/// One that can be spun up, and calms down again.
class BurstTransformRotator : public TransformRotator {
public:
    void Burst(float burstRotationSpeed, float duration);
    void OnCreate() override;

    FIELDS_WITH_BASE(BurstTransformRotator, TransformRotator)
    /// Content calls it with both numbers in one list: `Burst([720, 0.5])`.
    static std::span<const Method> DescribedCalls(std::type_identity<BurstTransformRotator>);

private:
    std::optional<float> originalRotationSpeed;  // known once it has been active
    Tween burst;
};
