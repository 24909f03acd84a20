/*
 * Watches a number and passes its changes on to a health bar. Init sets the bar directly, while
 * OnFrame compares the number with the last values passed on: a new maximum sets the bar up
 * afresh, another value goes to DecreaseHealth.
 */
#include "ui/hud/StatsBarIndicator.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/Combat.h"

void StatsBarIndicator::OnStart() {
    if (auto* fighter = Owner().FindInParents<Combat>()) ReassignFloatVariable(fighter, &fighter->hp);
}

void StatsBarIndicator::ReassignFloatVariable(Ref<const Component> nextHolder, const IFloatVariable* next) {
    holder = nextHolder;
    value = next;
    Init();
}

void StatsBarIndicator::Init() {
    if (!healthBarComponent) healthBarComponent = Owner().Find<HealthBarComponent>();
    if (!healthBarComponent || !value) return;
    healthBarComponent->Init(value->InitialValue, value->Value());
    prevValue = value->Value();
}

void StatsBarIndicator::OnFrame() {
    if (!holder || !value || !healthBarComponent) return;
    float now = value->Value(), max = value->InitialValue;
    bool isSameMax = std::abs(prevMax - max) < 0.01f;
    // Smaller changes are not lost: prevValue stays as it is, so they add up until they reach
    // 0.01.
    if (isSameMax && std::abs(prevValue - now) < 0.01f) return;
    if (!isSameMax) {
        healthBarComponent->Init(max, now);
        // With pointsByWidth at 1000, a maximum of 3000 gives width 3, while 1000 gives 2 and 9000
        // gives 4. Init leaves prevMax alone, so the first frame normally comes here too.
        if (!denyScale) Owner().SetLocalScale({std::clamp(max / pointsByWidth, 2.f, 4.f), 2, 1});
    } else {
        healthBarComponent->DecreaseHealth(prevValue - now);
    }
    prevValue = now;
    prevMax = max;
}
