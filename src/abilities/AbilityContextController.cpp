/*
 * Records the running abilities and cancels them singly or in groups. Entries come in through
 * RegisterAbility() and leave through RegisterAbilityComplete(), or all at once when everything is
 * ended. Abilities that share a context id lie under one key, and that is how the companions of a
 * shot are found.
 */
#include "abilities/AbilityContextController.h"

#include <fmt/format.h>

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"

void AbilityContextController::RegisterAbility(const AbilityContext& context,
                                               std::shared_ptr<const AbilityNextGen> ability,
                                               std::function<void()> cancel) {
    running.insert({context.Id(), {std::move(ability), std::move(cancel), Engine::Time().Game(), context.isOfShot}});
}

void AbilityContextController::RegisterAbilityComplete(const AbilityContext& context) {
    auto [first, last] = running.equal_range(context.Id());
    // The id isn't enough, as several abilities can share it. Execute() makes a new copy of the
    // ability for each run, so the pointer identifies the run.
    auto run = std::find_if(first, last, [&](auto& entry) { return entry.second.ability == context.ability; });
    if (run != last) running.erase(run);
}

void AbilityContextController::EndAllAbilitiesNow() {
    // The list is emptied before the first call, so a cancel function that changes `running` can't
    // disturb this loop.
    for (auto& [id, instance] : std::exchange(running, {})) instance.cancel();
}

void AbilityContextController::EndAllBulletAbilitiesNow() {
    auto isShot = [](auto& entry) { return entry.second.ability->type == AbilityType::Bullet; };
    for (auto& [id, instance] : running) {
        auto [first, last] = running.equal_range(id);
        // If a shot and its explosion are both listed under id 7, both are cancelled. An explosion
        // whose shot has already left the list goes on. Here `cancel` must not remove entries,
        // since the loop is still walking over them.
        if (instance.isOfShot && std::any_of(first, last, isShot)) instance.cancel();
    }
}

/// Warns of each ability that has been running for 10 seconds or more, since it was probably never ended. Those that
/// may last for ever are ignored.
Routine AbilityContextController::Watch() {
    while (true) {
        co_await Seconds(10);
        for (auto& [id, instance] : running) {
            double age = Engine::Time().Game() - instance.start;
            if (age >= 10 && !instance.ability->MayLastForEver())
                Log::Warning(fmt::format("Ability \"{}\" live to long - {:.0f}s", instance.ability->id, age));
        }
    }
}
