#include "abilities/modules/AbilityChoiceModule.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <tuple>

#include "abilities/AbilityExecution.h"
#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityDropBlackList.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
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
    for (auto& ability : choice.abilitiesPool) {
        if (int(candidates.size()) >= choice.choiceCount) break;
        if (ability && std::ranges::none_of(candidates, [&](auto& known) { return *known == *ability; }))
            candidates.push_back(ability);
    }
    return candidates;
}

/// Abilities that are only shown while the reels spin, and can't be won.
static Offers Fillers() {
    auto fillers = Runtime::ConstantGameSettings().gameObjects->runtimeAbilities;
    std::erase_if(fillers, [](auto& ability) {
        return !ability || !ability->canBeActiveAbility || ability->type == AbilityType::AbilityChoice;
    });
    return fillers;
}

static void StrikeOut(Offers& offers, const std::string& id) {
    std::erase_if(offers, [&](auto& ability) { return ability->id == id; });
}

static std::shared_ptr<Ability> DrawFrom(Offers& offers) {
    auto drawn = AnyOf(offers);
    StrikeOut(offers, drawn->id);
    return drawn;
}

/// How many different abilities the hero has. A battle that is resumed restores all of them.
static std::size_t AbilitiesHeld() {
    std::set<std::string> ids;
    for (auto& ability : GameServices::Instance().sessionAbilityManager->Abilities())
        if (ability->type != AbilityType::AbilityChoice && ability->type != AbilityType::CustomCommand)
            ids.insert(ability->id);
    return ids.size();
}

/// Where the ability stands in the random order of this wheel. Each ability that the hero gets changes that order, but
/// nothing does when a player leaves the battle while he chooses, and resumes it: otherwise he could do that until he
/// likes the offers.
static std::size_t PlaceOf(const Ability& ability, std::size_t held) {
    auto& battle = GameServices::Instance().levelLifecycle->AttemptKey;
    return std::hash<std::string>()(fmt::format("{} {} {}", battle, held, ability.id));
}

// These entries of LevelController::OnMapData say for how many wheels an ability still rests. They are saved with the
// battle.
static constexpr std::string_view restsTwice = "rests for 2 wheels:", restsOnce = "rests for 1 wheel:";

static bool Rests(const Ability& ability) {
    auto& noted = CurrentMap().OnMapData;
    return noted.contains(std::string(restsTwice) + ability.id) || noted.contains(std::string(restsOnce) + ability.id);
}

void AbilityChoiceModule::LetRest(const std::vector<std::string>& refused) {
    std::set<std::string> noted;
    for (auto& entry : CurrentMap().OnMapData)
        if (entry.starts_with(restsTwice))
            noted.insert(std::string(restsOnce) + entry.substr(restsTwice.size()));
        else if (!entry.starts_with(restsOnce))
            noted.insert(entry);
    for (auto& id : refused) noted.insert(std::string(restsTwice) + id);
    CurrentMap().OnMapData = std::move(noted);
}

/// Whether the ability does something new together with one that the hero has.
static bool FitsHero(const Ability& ability) {
    return std::ranges::any_of(GameServices::Instance().sessionAbilityManager->Abilities(),
                               [&](auto& held) { return ability.DoesMoreTogetherWith(*held); });
}

Routine AbilityChoiceModule::Run(AbilityExecution run) {
    constexpr std::size_t spinPast = 3;
    auto& choice = run.Ability->abilityChoice;
    if (int(choice.abilitiesPool.size()) < choice.choiceCount) {
        Log::Error(fmt::format("{}: abilitiesPool has fewer than choiceCount", run.Ability->Name()));
        co_return;
    }
    Offers candidates = CandidatesOf(choice), fillers = Fillers(), picks;
    const auto held = AbilitiesHeld();
    bool hasPlain = false;
    // The lowest value is offered next. After an ability that only strengthens the hero, all others come first; then
    // those that don't rest. One reel, not always the same, prefers what does more with the hero's abilities.
    auto order = [&](auto& ability) {
        const bool prefersFitting = picks.size() == held % std::size_t(choice.choiceCount);
        return std::tuple(hasPlain && ability->onlyStrengthens, Rests(*ability), prefersFitting && !FitsHero(*ability),
                          PlaceOf(*ability, held));
    };
    while (int(picks.size()) < choice.choiceCount && !candidates.empty()) {
        picks.push_back(*std::ranges::min_element(candidates, {}, order));
        hasPlain |= picks.back()->onlyStrengthens;
        StrikeOut(candidates, picks.back()->id);
        StrikeOut(fillers, picks.back()->id);
    }
    candidates.resize(std::min(candidates.size(), spinPast));

    std::vector<DropAbilities> reels;
    for (auto& pick : picks) {
        co_await EndOfFrame();
        Offers pool = candidates;
        while (pool.size() < spinPast && !fillers.empty()) pool.push_back(DrawFrom(fillers));
        pool.push_back(pick);
        reels.push_back({pick, pool});
    }
    DropController::ShowAbilityChoicePopup(reels);
}
