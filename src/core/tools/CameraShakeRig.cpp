#include "core/tools/CameraShakeRig.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"

void CameraNoise::OnLateFrame() {
    const float t = float(Engine::Time().Game()) * frequency * 40;
    Owner().Find<ArenaView>()->shake = amplitude * glm::vec2(std::sin(t), std::sin(t * 1.37f + 1)) * 0.5f;
}

void CameraShakeRig::OnCreate() {
    disposables += Runtime::EventService().Battle.CameraShake.Subscribe([this](CamShakeType type) { Shake(type); });
}

void CameraShakeRig::Shake(CamShakeType type) {
    if (type == shakeType && (!shaking || shaking->IsOver())) shaking = Run(Shaking());
}

Routine CameraShakeRig::Shaking() {
    auto* noise = Owner().FindInParents<CameraNoise>();
    if (!noise) throw Error("the camera has no CameraNoise to shake");
    if (amplitude < noise->amplitude) co_return;
    noise->amplitude = amplitude;
    noise->frequency = frequency;
    co_await Seconds(duration);
    noise->amplitude = noise->frequency = 0;
}
