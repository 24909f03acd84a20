/*
 * Decides whether a trigger may fire, and with which data. Only a trigger for the first upgrade
 * needs a search through the heroes.
 */
#include "meta/triggers/TriggerDataProvider.h"

#include "core/Runtime.h"
#include "meta/conditions/ConditionChecker.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"

std::optional<TriggerData> TriggerDataProvider::Check(const TriggerBalanceData& trigger) {
    // Other triggers get a TriggerData without contents, which still means yes; only an empty
    // optional forbids firing.
    return trigger.canFirstHeroUpgrade ? CheckFirstUpgrade() : TriggerData{};
}

std::optional<TriggerData> TriggerDataProvider::CheckFirstUpgrade() {
    std::optional<TriggerData> first;
    for (auto& name : Runtime::GameSettings().characters()) {
        auto& hero = Runtime::PlayerSettings().GetCharacterProgression(name);
        if (!hero.isOpen()) continue;
        // This also discards a hero found earlier in the loop, so the search must go on after a
        // match.
        if (hero.level.Value() != 1) return {};
        if (!first && ConditionChecker::TheoryMaxLevelByParts(name) != 1) first = {name};
    }
    return first;
}
