/*
 * Builds enemies from the settings of their kind. Create() copies the body's template, then
 * UpdateModel() applies name, attacks, size and colours, and finally the figures for the level,
 * multiplied by the section's progression. Those figures come from the rows of GameSettings under
 * this asset's name or, if there are none, from its own `stats`.
 */
#include "battle/actors/enemies/EnemyDesignerData.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/combat/ImpactReceiver.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/enemies/EnemyDeathActions.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/draw/models/ModelView.h"
#include "engine/physics/Collider.h"
#include "settings/catalogue/Ability.h"
#include "settings/schema/GameSettings.h"

void EnemyDesignerData::OnLoad() {
    // Removed at loading, so that users of DieSpawns() don't meet entries without an enemy.
    if (std::erase_if(dieSpawnConfig.spawn, [](auto& info) { return !info.enemyData; }))
        Log::Error(Name() + ": an entry of dieSpawnConfig.spawn has no enemyData, and is left out");
}

const Enemy& EnemyDesignerData::Body() const {
    if (!model) throw Error("The enemy " + Name() + " has no model");
    Enemy::CheckParts(model->Root());
    return *model->Root().Find<Enemy>();
}

std::string EnemyDesignerData::BaseName() const {
    // A name in the template wins over the asset's name, so kinds that share such a body are equal
    // for Enemy::Equals(). UpdateModel() follows the same rule.
    return Body().BaseName.empty() ? Name() : Body().BaseName;
}

WorldType EnemyDesignerData::HomeWorld() const {
    return Body().worldType;
}

Enemy& EnemyDesignerData::Create(int level, const LevelSectionEnemyProgression& progression, glm::vec3 position) const {
    auto& enemy = *Body().Owner().CopyAt(position).Find<Enemy>();
    UpdateModel(enemy, level, progression);
    return enemy;
}

void EnemyDesignerData::UpdateModel(Enemy& enemy, int level, const LevelSectionEnemyProgression& progression) const {
    enemy.Owner().name = Name();
    if (enemy.BaseName.empty()) enemy.BaseName = Name();
    enemy.level = level;
    SetAttacks(enemy);
    SetBody(enemy);
    enemy.SyncSettings(StatsAt(level));
    // The multipliers come on top of the level's figures, so SyncSettings() has to run first. An
    // initial health of 200 with a multiplier of 1.5 becomes 300.
    enemy.hp.SyncValue(enemy.hp.InitialValue * progression.hpMultiplicator);
    enemy.power.SyncValue(enemy.power.InitialValue * progression.damageMultiplicator);
    enemy.Enable(false);
}

template <class Part>
static Part& FindOrAdd(Object& object) {
    // Reuses a component that the template brought along, so its settings are overwritten and no
    // second one acts beside it.
    auto* part = object.Find<Part>();
    return part ? *part : object.Add<Part>();
}

void EnemyDesignerData::SetAttacks(Enemy& enemy) const {
    auto& object = enemy.Owner();
    // The tree is required only when this kind has its own `ai`. Otherwise the template's
    // behaviour stays.
    if (auto* tree = object.Find<BehaviourTree>(); ai) {
        if (!tree) throw Error("The enemy " + Name() + " has no BehaviourTree");
        tree->SetBehaviour(ai);
    }
    if (baseAbility) enemy.Attack().attackAbility = baseAbility;
    // A `baseAbility` replaces all attacks of the body, including the one that is executed when the enemy dies.
    if (executeAbilityBeforeDie || (baseAbility && object.Find<EnemyExecuteAbilityBeforeDie>()))
        FindOrAdd<EnemyExecuteAbilityBeforeDie>(object).nextGenAbility = executeAbilityBeforeDie;
    // An empty list leaves a spawn configuration of the template as it is.
    if (!dieSpawnConfig.spawn.empty()) FindOrAdd<EnemyDieSpawn>(object).config = dieSpawnConfig;
}

Object& EnemyDesignerData::FindEnemyModel(Object& enemy) {
    auto* view = enemy.FindInChildren<ModelView>(Object::Look::All);
    if (!view) throw Error("Can not find model in " + enemy.name);
    return view->Owner();
}

template <class Marker>
static void Mark(Object& object, bool on) {
    auto* marker = object.Find<Marker>();
    // A marker is added only to be switched on. One from the template is disabled, not removed.
    if (!marker && on) marker = &object.Add<Marker>();
    if (marker) marker->SetEnabled(on);
}

void EnemyDesignerData::SetBody(Enemy& enemy) const {
    auto& object = enemy.Owner();
    if (auto* receiver = object.Find<ImpactReceiver>()) receiver->mass = mass;
    for (auto* component : object.Components())
        if (auto* capsule = dynamic_cast<CapsuleCollider*>(component)) {
            // The scale below is set on the object with the ModelView, so the capsules of the
            // enemy's own object are resized here. With scale 1.5 a height of 2 becomes 3.
            capsule->SetHeight(capsule->Height() * scale);
            capsule->SetRadius(capsule->Radius() * scale);
        }
    // Default leaves the template's markers alone, and Simple disables both. Epic on a boss's body
    // disables EnemyBoss and enables EnemyEpic.
    if (isBoss != IsBoss::Default) {
        Mark<EnemyBoss>(object, isBoss == IsBoss::Boss);
        Mark<EnemyEpic>(object, isBoss == IsBoss::Epic);
    }
    auto& body = FindEnemyModel(object);
    body.SetLocalScale(body.Local().scale * scale);
    for (auto* view : object.FindAllInChildren<ModelView>(Object::Look::All)) {
        if (auto found = materialOverride.find(view->Owner().name); found != materialOverride.end())
            view->colour = found->second;
        if (additionColor.a > 0) view->tint = additionColor;
    }
}

std::vector<EnemyStats> EnemyDesignerData::AllStats() const {
    std::vector<EnemyStats> all;
    for (auto& row : Runtime::GameSettings().data.enemies)
        if (row.name == Name())
            all.push_back({row.level, row.health, row.damage, row.attackSpeed, row.movementSpeed, row.missChance});
    // The two sources are never mixed: a single row in the balance is enough to make `stats`
    // irrelevant.
    if (all.empty()) all = stats;
    if (all.empty())
        throw Error(fmt::format("The balance has no enemy \"{}\": add a row to `enemies` of GameSettings", Name()));
    // StatsAt() relies on ascending levels. Rows of the same level keep their order.
    std::ranges::stable_sort(all, {}, &EnemyStats::level);
    return all;
}

EnemyStats EnemyDesignerData::StatsAt(int level) const {
    auto all = AllStats();
    auto at = std::ranges::find_if(all, [&](auto& stats) { return stats.level >= level; });
    // With rows for levels 1, 5 and 10, level 3 takes row 5, and level 12 runs past the end and
    // steps back to row 10. There is a row to step back to, because AllStats() throws rather than
    // return an empty list.
    if (at == all.end()) --at;
    EnemyStats chosen = *at;
    // Each missing value is sought separately, row by row downwards. If row 10 and row 5 lack
    // damage and row 1 has 8, the result is 8. A value that no lower row has stays empty.
    for (auto stat : {&EnemyStats::health, &EnemyStats::damage, &EnemyStats::attackSpeed, &EnemyStats::movementSpeed,
                      &EnemyStats::missChance})
        for (auto below = at; !(chosen.*stat).HasValue() && below != all.begin();) chosen.*stat = *--below.*stat;
    return chosen;
}
