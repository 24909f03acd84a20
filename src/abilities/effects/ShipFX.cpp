/*
 * Moves a ship model by curves while it sails, with two tweens adding the rise and the tilt during
 * the first second. Release ends this and hands the model over to the sinking.
 */
#include "abilities/effects/ShipFX.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/flow/Moves.h"

void ShipFX::Activate() {
    complete = false;
    TweenBetween(*this, -5.f, 0.f, 1, [this](float now) { spawnY = now; });
    TweenBetween(*this, 315.f, 360.f, 1, [this](float now) { tilt = now; });
    // The OnFrame() below needs the starting values, or the ship could appear for a moment in its
    // last pose.
    spawnY = -5;
    tilt = 315;
    OnFrame();
}

void ShipFX::OnFrame() {
    if (complete || !shipModel) return;
    animateTime += Engine::Time().Delta();
    shipModel->SetLocalPosition({animX(animateTime), animY(animateTime) + spawnY, 0});
    shipModel->SetLocalRotation(FromAngles({tilt, 0, animRotationZ(animateTime)}));
}

void ShipFX::Release(std::function<void()> afterAll) {
    // Stops OnFrame, which would otherwise overwrite the sinking in each frame.
    complete = true;
    if (onEndEvent) onEndEvent->Raise(Owner());
    if (completeFX) completeFX->Play();
    if (!shipModel) return afterAll();
    float roll = ToAngles(shipModel->Local().rotation).z;
    TurnLocalTo(*shipModel, FromAngles({tilt, 0, roll < 30 ? -30 : 30}), 1);
    glm::vec3 now = shipModel->Local().position;
    MoveLocalTo(*shipModel, {now.x, -10, now.z + 2}, 2).OnComplete(std::move(afterAll));
}
