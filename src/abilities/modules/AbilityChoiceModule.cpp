/*
 * Prepares the reels of the ability wheel and opens its popup. Run() first draws the abilities
 * that can be won, one per reel, and then surrounds each with others that only spin past. Drawing
 * removes an ability from the lists by its id, so that no ability is won on two reels.
 */
#include "abilities/modules/AbilityChoiceModule.h"

#include <fmt/format.h>

#include <algorithm>

#include "abilities/AbilityExecution.h"
#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityDropBlackList.h"
#include "battle/actors/drops/DropController.h"
#include "core/Runtime.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Log.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"

using Offers = std::vector<std::shared_ptr<Ability>>;

/// The abilities that may be offered. If there are too few, others from the pool are added, so that each reel has one.
static Offers CandidatesOf(const AbilityChoiceModule& choice) {
    auto candidates =
        DropController::FilterAllowedForDrop(choice.abilitiesPool, [](auto& ability) { return ability.get(); });
    std::erase_if(candidates, [](auto& ability) { return !AbilityDropBlackList::IsAllow(*ability); });
    // This refill skips both filters above, so a forbidden ability can be offered when too few
    // allowed ones are left. Abilities are compared by value, so an equal copy isn't added again.
    for (auto& ability : choice.abilitiesPool) {
        if (int(candidates.size()) >= choice.choiceCount) break;
        if (ability && std::ranges::none_of(candidates, [&](auto& known) { return *known == *ability; }))
            candidates.push_back(ability);
    }
    return candidates;
}

/// Abilities that are only shown while the reels spin, and can't be won.
static Offers Fillers() {
    // Works on a copy, so that erasing doesn't change the list in the settings.
    auto fillers = Runtime::ConstantGameSettings().gameObjects->runtimeAbilities;
    std::erase_if(fillers, [](auto& ability) {
        return !ability || !ability->canBeActiveAbility || ability->type == AbilityType::AbilityChoice;
    });
    return fillers;
}

static void StrikeOut(Offers& offers, const std::string& id) {
    std::erase_if(offers, [&](auto& ability) { return ability->id == id; });
}

// The list must not be empty, because the drawn ability is used at once. Both callers check this.
static std::shared_ptr<Ability> DrawFrom(Offers& offers) {
    auto drawn = AnyOf(offers);
    StrikeOut(offers, drawn->id);
    return drawn;
}

Routine AbilityChoiceModule::Run(AbilityExecution run) {
    constexpr std::size_t spinPast = 3;
    auto& choice = run.Ability->abilityChoice;
    if (int(choice.abilitiesPool.size()) < choice.choiceCount) {
        Log::Error(fmt::format("{}: abilitiesPool has fewer than choiceCount", run.Ability->Name()));
        co_return;
    }
    Offers candidates = CandidatesOf(choice), fillers = Fillers(), picks;
    // Can end with fewer picks than choiceCount, since a draw strikes out all candidates with the
    // same id.
    while (int(picks.size()) < choice.choiceCount && !candidates.empty()) {
        picks.push_back(DrawFrom(candidates));
        StrikeOut(fillers, picks.back()->id);
    }
    // The candidates left over spin past on every reel. With 4 candidates and 3 picks, 1 is left,
    // and each reel needs 2 fillers.
    candidates.resize(std::min(candidates.size(), spinPast));

    std::vector<DropAbilities> reels;
    for (auto& pick : picks) {
        // Builds one reel per frame, which spreads the work.
        co_await EndOfFrame();
        Offers pool = candidates;
        while (pool.size() < spinPast && !fillers.empty()) pool.push_back(DrawFrom(fillers));
        // The pick goes in last, where DropAbilities expects the final item.
        pool.push_back(pick);
        reels.push_back({pick, pool});
    }
    DropController::ShowAbilityChoicePopup(reels);
}
