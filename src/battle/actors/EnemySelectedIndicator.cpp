/*
 * Hides the children at first, then shows them whenever the hero's new target is the fighter above
 * this object.
 */
#include "battle/actors/EnemySelectedIndicator.h"

#include "battle/actors/Combat.h"
#include "core/EventService.h"
#include "core/Runtime.h"

void EnemySelectedIndicator::OnCreate() {
    auto show = [this](Combat* target) {
        // Without the null test, having no target would match an object without a Combat above it.
        bool isAimedAt = target && target == Owner().FindInParents<Combat>();
        for (auto* ring : Owner().Children()) ring->SetActive(isAimedAt);
    };
    show(nullptr);
    disposables += Runtime::EventService().Battle.PlayerTargetChanged.Subscribe(show);
}
