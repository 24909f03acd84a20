/*
 * Draws random targets of the owner without repetition and starts every listed ability on each of
 * them.
 */
#include "abilities/modules/starters/ApplyEnchantmentOnAnyTargetsModule.h"

#include "abilities/AbilityNextGen.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"

std::vector<IAbilityEnemy*> ApplyEnchantmentOnAnyTargetsModule::Draw(std::vector<IAbilityEnemy*> pool) const {
    // The share refers to the size before any are removed. Of 5 targets at 50 percent, 3 are
    // drawn, since 2 / 5 is still below 0.5. The limits are tested after each draw, and the first
    // one reached ends it.
    const float all = float(pool.size());
    std::vector<IAbilityEnemy*> drawn;
    while (strategy == Strategy::Random && !pool.empty()) {
        auto next = pool.begin() + Engine::Random().Range(0, int(pool.size()));
        drawn.push_back(*next);
        pool.erase(next);
        const float count = float(drawn.size());
        if (maxCountByPercent && count / all >= maxCountByPercentValue / 100) break;
        if (maxCountByValue && count >= maxCountByValueValue) break;
    }
    return drawn;
}

Routine ApplyEnchantmentOnAnyTargetsModule::Run(AbilityExecution run) {
    auto& module = run.Ability->applyEnchantmentOnAnyTargetsModule;
    for (auto* target : module.Draw(run.Owner->Targets()))
        for (auto& entry : module.abilities) entry.Execute(run, target, target->Position(), {});
    co_await NextFrame();
}
