/*
 * Plans the drops of a section when it begins and lets them fall as its enemies die.
 * OnSectionChanged() turns the rules into factories, functions that need only a position. A
 * factory with a carrier waits in `dropSetup` for that enemy's death; the others wait in
 * `dropOnLastEnemy` until the section is clean, and then use the place of the last noted death.
 * The factories call the methods that copy a prefab, fill it, drop it and register it with the
 * map.
 */
#include "battle/actors/drops/DropController.h"

#include <fmt/format.h>

#include <algorithm>

#include "abilities/modules/AbilityChoiceModule.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/GearDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "core/DebugSettings.h"
#include "core/GameSceneManager.h"
#include "core/events/BattleEvents.h"
#include "core/tools/Common.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/base/Log.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipGear.h"

void DropController::OnEnable() {
    listening += BattleEvents().SectionChanged.Subscribe([this](auto& section) { OnSectionChanged(section); });
    listening += BattleEvents().EnemyDie.Subscribe([this](Enemy& enemy) { OnEnemyDie(enemy); });
    listening += BattleEvents().SectionClean.Subscribe([this](auto&) { OnSectionClean(); });
}

// ---- Planning the drops of a section

void DropController::OnSectionChanged(const SectionData& section) {
    // Plans left over from the previous section are discarded, even if the new one has no enemies.
    // The old place of death goes too, so that nothing falls there.
    dropSetup.clear();
    dropOnLastEnemy.clear();
    lastEnemyDiePosition.reset();
    auto enemies = CurrentMap().GetAllEnemies();
    if (enemies.empty()) return;
    auto paid = BattleStateSaveModule::PaidDrops();
    for (auto& rule : section.meta.drops) {
        // Each paid entry cancels one rule. With two equal rules and one entry, the first rule
        // uses the entry up and the second is planned.
        auto its = std::ranges::find(paid, PaidDropData{section.idx, rule.type, rule.name});
        if (its != paid.end()) {
            paid.erase(its);  // two drops may have the same name
            continue;
        }
        // Errors are caught for each rule, so a faulty one is logged and the rest are still
        // planned.
        try {
            // The chance is scaled for IsRandom(): 0.25 becomes 25.
            if (Common::IsRandom(rule.chance * 100)) Plan(rule, enemies);
        } catch (const Error& error) {
            Log::Error(fmt::format("GameSettings: the drops of section {}: {}", section.idx + 1, error.what()));
        }
    }
}

static Combat* ChooseCarrier(const std::string& kind, const std::vector<Combat*>& enemies) {
    // Works on a copy, because the full list is needed again if no enemy is of the wanted kind. A
    // blank kind leaves all enemies as candidates. `enemies` must not be empty, which
    // OnSectionChanged() ensures.
    auto candidates = enemies;
    if (!Trimmed(kind).empty())
        std::erase_if(candidates, [&](auto* enemy) { return !EqualsIgnoringCase(enemy->BaseName, kind); });
    if (candidates.empty()) {
        Log::Error("No target enemy " + kind + " for drop, use random enemy");
        candidates = enemies;
    }
    return AnyOf(candidates);
}

void DropController::Plan(const LevelSectionDrop& rule, const std::vector<Combat*>& enemies) {
    auto* carrier = rule.dropTime == LevelSectionDropTime::OnEnemyDie ? ChooseCarrier(rule.toEnemy, enemies) : nullptr;
    auto factory = FactoryFor(rule);
    // An empty factory means that no gear could be rolled or that the ability may not drop; the
    // rule is then left out.
    if (!factory) return;
    if (carrier)
        dropSetup.emplace_back(carrier, factory);
    else
        dropOnLastEnemy.push_back(factory);
}

/// Returns a random piece of gear of the wanted type, or nullptr when there is none.
static std::shared_ptr<EquipGear> RollGear(LevelSectionDrop::Gear wanted) {
    auto& settings = Runtime::GameSettings();
    auto kinds = GameSettings::GearsBase();
    std::erase_if(kinds, [&](auto& kind) { return kind->type != wanted.type; });
    // Gear without a row in `gearWeights` weighs 0, which leaves it no share in the draw.
    auto* chosen = RandomElementByWeight(kinds, [&weights = settings.data.gearWeights](auto& kind) {
        auto row = std::ranges::find(weights, kind->id, &GearWeight::name);
        return row == weights.end() ? 0.f : float(row->weight);
    });
    if (!chosen) return nullptr;
    return std::make_shared<EquipGear>(settings.InstantiateGear((*chosen)->Name()), wanted.quality, 1);
}

DropController::Factory DropController::FactoryFor(const LevelSectionDrop& rule) {
    switch (rule.type) {
        case LevelSectionDropType::Receipt:
            // The rule is captured by value, because the factory runs long after the planning
            // loop. The count is rolled when the receipt falls, whereas gear is rolled during
            // planning.
            return [this, rule](auto at) {
                DropGearReceipt(rule.ParseReceipt(), rule.count.RandomInt(), at, false).rule = rule.name;
            };
        case LevelSectionDropType::Gear:
            if (auto gear = RollGear(rule.ParseGear()))
                return [this, gear, rule](auto at) { DropGear(*gear, at, false).rule = rule.name; };
            break;
        case LevelSectionDropType::Ability:
            // The ability's drop rules are tested here, with the hero and the map as they are
            // during planning, and not again when it falls.
            if (auto ability = GetAbility(rule.name); MayDrop(ability.get()))
                return [this, ability](auto at) { DropAbility(ability, at, false); };
    }
    return {};
}

std::shared_ptr<Ability> DropController::GetAbility(const std::string& id) {
    return Runtime::OnBattle().GameObjectsFactory->AbilityInstantiate(id);
}

bool DropController::MayDrop(const Ability* ability) {
    return ability && ability->dropRules.IsAllowDrop(*ability, CurrentMap(), *CurrentMap().Player());
}

// ---- Dropping things

void DropController::OnEnemyDie(Enemy& enemy) {
    // Such an enemy drops nothing that it carries, and its place isn't noted for the last drops.
    if (enemy.overrideSilence) return;
    lastEnemyDiePosition = Flat(enemy.Owner().Position());
    // One enemy may carry several drops, so the loop goes on after a match. Emptying the factory
    // before the call keeps a second death of the same enemy from dropping it again.
    for (auto& [carrier, factory] : dropSetup)
        if (carrier.Get() == &enemy && factory) std::exchange(factory, {})(*lastEnemyDiePosition);
}

void DropController::OnSectionClean() {
    // The list is emptied first, so a repeated event drops nothing more. If no death was noted in
    // this section, the factories are discarded unused.
    for (auto& factory : std::exchange(dropOnLastEnemy, {}))
        if (lastEnemyDiePosition) factory(*lastEnemyDiePosition);
}

std::string DropController::DroppedKey(const std::string& ability) {
    // DropAbility() and AbilityDropRules both get the key from here, so that writer and reader
    // agree.
    return "droped:" + ability;
}

AbilityDrop& DropController::DropAbility(std::shared_ptr<Ability> nextGenAbility, glm::vec3 position,
                                         bool mapBuilding) {
    // The id must be read before the pointer is moved into the drop below. The ability must not be
    // null.
    CurrentMap().OnMapData.insert(DroppedKey(nextGenAbility->id));
    auto& drop = *prefDrop->Root().CopyAt(position).Find<AbilityDrop>();
    // Has to precede Drop(), whose BeforeDrop() reads the ability to decide whether the drop can
    // be taken yet.
    drop.nextGenAbility = std::move(nextGenAbility);
    drop.Drop(position);
    // A drop placed while the map is being built isn't registered with the section; the factories
    // pass false and so register theirs.
    if (!mapBuilding) CurrentMap().RegisterAbilityDropOnSection(drop);
    return drop;
}

GearDrop& DropController::DropGear(const EquipGear& gear, glm::vec3 position, bool mapBuilding) {
    auto& drop = *prefGearDrop->Root().CopyAt(position).Find<GearDrop>();
    // The gear is set before Drop(), so the drop already knows its contents when it falls.
    drop.Setup(gear);
    drop.Drop(position);
    if (!mapBuilding) CurrentMap().RegisterGearDropOnSection(drop);
    return drop;
}

GearReceiptDrop& DropController::DropGearReceipt(GearType type, int count, glm::vec3 position, bool mapBuilding) {
    auto& drop = *prefGearReceiptDrop->Root().CopyAt(position).Find<GearReceiptDrop>();
    drop.gearType = type;
    drop.count = count;
    drop.Drop(position);
    if (!mapBuilding) CurrentMap().RegisterGearReceiptDropOnSection(drop);
    return drop;
}

void DropController::ShowAbilityChoicePopup(const std::vector<DropAbilities>& dropAbilities) {
    // With `skipGameplayStoppers` the call does nothing, so no choice is made through the popup.
    if (!DebugSettings::Current().skipGameplayStoppers) GameSceneManager::OpenChooseAbilityPopup(dropAbilities);
}
