#include "abilities/AbilityContextController.h"

#include <fmt/format.h>

#include "abilities/AbilityNextGen.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"

void AbilityContextController::RegisterAbility(int instanceId, std::shared_ptr<const AbilityNextGen> ability,
                                               std::function<void()> cancel) {
    running[instanceId] = {std::move(ability), std::move(cancel), Engine::Time().Game()};
}

void AbilityContextController::EndAllAbilitiesNow() {
    for (auto& [id, instance] : std::exchange(running, {})) instance.cancel();
}

void AbilityContextController::EndAllBulletAbilitiesNow() {
    for (auto& [id, instance] : running)
        if (instance.ability->type == AbilityType::Bullet) instance.cancel();
}

/// Says which abilities seem to have been forgotten.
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
