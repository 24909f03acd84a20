/*
 * Lays a drop on the floor and sends it to the active hero once he enters its trigger. The touch
 * goes through the subclass's OnTouch to DisableAndStartPickup, which hands its callbacks to the
 * AbilityDropAnimation.
 */
#include "battle/actors/drops/FloorDrop.h"

#include "battle/actors/drops/AbilityDropAnimation.h"
#include "battle/actors/hero/IsActivePlayer.h"
#include "core/device/Haptic.h"
#include "core/tools/AITools.h"
#include "engine/physics/Collider.h"

AbilityDropAnimation& FloorDrop::Anim() const {
    return *Owner().Find<AbilityDropAnimation>();
}

bool FloorDrop::IsAnimateDropComplete() const {
    return Anim().IsAnimationComplete();
}

void FloorDrop::Drop(glm::vec3 position) {
    position = AITools::WithinReach(position);
    Owner().SetPosition({position.x, 0.15f, position.z});
    SetupView();
    Anim().SetupEmission();
}

void FloorDrop::OnTriggerEnter(Object& other) {
    if (IsActivePlayer(other)) OnTouch(other);
}

void FloorDrop::DisableAndStartPickup(std::function<void()> onEnd, std::function<void()> onVisualEnd) {
    if (std::exchange(pickupStarted, true)) return;
    Haptic::Hap(HapticTypes::LightImpact);
    // The collider goes off for the whole flight, while `pickupStarted` already turns away a
    // second call.
    Owner().Find<Collider>()->SetEnabled(false);
    auto arrive = [this, onEnd = std::move(onEnd)] {
        // Runs before Destroy, because the callback still reads the drop's fields.
        onEnd();
        executed = true;
        Owner().Destroy();
        Haptic::Hap(HapticTypes::LightImpact);
    };
    Anim().StartPickup(arrive, std::move(onVisualEnd));
}
