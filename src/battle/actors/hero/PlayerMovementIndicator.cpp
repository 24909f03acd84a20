/*
 * Moves and scales the marker anew with each direction event, without an update of its own.
 */
#include "battle/actors/hero/PlayerMovementIndicator.h"

#include "battle/actors/hero/PlayerInput.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"

void PlayerMovementIndicator::OnStart() {
    disposables += Runtime::EventService().Game.PlayerInputDirectionChanged.Subscribe(
        [this](const PlayerDirectionEventData& input) { Show(input); });
}

void PlayerMovementIndicator::Show(const PlayerDirectionEventData& input) {
    if (!marker) return;
    glm::vec3 targetScale(input.isTouched ? 0.5f : 0);
    // Covers a tenth of the remaining difference per event: from 0 towards 0.5 the scale becomes
    // 0.05, then 0.095.
    marker->SetLocalScale(glm::mix(marker->Local().scale, targetScale, 0.1f));
    // With the default factor, a drag of 20 pixels gives 0.4 of `maxRadius`, and from 50 pixels on
    // the marker stays at the edge.
    marker->SetLocalPosition({0, 0, maxRadius * std::min(glm::length(input.direction) * movementFactor, 1.f)});
}
