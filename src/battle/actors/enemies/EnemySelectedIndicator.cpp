/*
 * Shows a LineView while the player's target is the Combat found from this object upwards, and
 * rebuilds its points as a circle in each late frame. The LineView has to be on the same object,
 * since OnCreate uses it at once.
 */
#include "battle/actors/enemies/EnemySelectedIndicator.h"

#include <glm/gtc/constants.hpp>
#include "battle/actors/combat/Combat.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"

#include "engine/draw/arena/LineView.h"

void EnemySelectedIndicator::OnCreate() {
    line = Owner().Find<LineView>();
    line->SetEnabled(false);
    disposables += Runtime::EventService().Battle.PlayerTargetChanged.Subscribe(
        [this](Combat* target) { line->SetEnabled(target && target == Owner().FindInParents<Combat>()); });
}

void EnemySelectedIndicator::OnLateFrame() {
    constexpr int corners = 28;
    if (!line->IsEnabled()) return;
    line->points.clear();
    // Both ends are included, so 28 sides get 29 points; the last one falls on the first and
    // closes the ring.
    for (int i = 0; i <= corners; ++i) {
        float angle = glm::two_pi<float>() * float(i) / corners;
        line->points.push_back(Owner().Position() +
                               glm::vec3(std::cos(angle), 0, std::sin(angle)) * radius * Owner().Local().scale);
    }
}
