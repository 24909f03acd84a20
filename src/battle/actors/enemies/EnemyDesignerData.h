#pragma once

#include <map>

#include "core/variables/OptionalFloatVariable.h"
#include "engine/behaviour/Behaviour.h"
#include "engine/draw/Colour.h"
#include "engine/world/Template.h"
#include "settings/catalogue/Ability.h"
#include "settings/schema/Level.h"
#include "settings/schema/WorldType.h"

class Enemy;

/// How strong one kind of enemy is at one level.
struct EnemyStats {
    int level = 0;
    OptionalFloatVariable health, damage, attackSpeed, movementSpeed, missChance;
    FIELDS(EnemyStats, level, health, damage, attackSpeed, movementSpeed, missChance)
};

/// A kind of enemy, as designers define it: a body, a behaviour, an attack, and what distinguishes it from other kinds
/// with the same body. Its health, damage and speeds are in the balance, under its name.
class EnemyDesignerData : public Asset {
public:
    enum class IsBoss { Default, Boss, Simple, Epic };  ///< Default: the template of the body decides
    /// Enemies that appear when one of this kind dies.
    struct SpawnInfo {
        std::shared_ptr<EnemyDesignerData> enemyData;
        int level = 1;
        bool levelSameAsOwner = false;
        int count = 1;
        float distance = 2;
        FIELDS(SpawnInfo, enemyData, level, levelSameAsOwner, count, distance)
    };
    struct DieSpawnConfig {
        std::vector<SpawnInfo> spawn;
        std::shared_ptr<Template> prefFX;
        float fxDelay = 0;
        FIELDS(DieSpawnConfig, spawn, prefFX, fxDelay)
    };

    /// Makes a disabled enemy. `level` and the section's progression determine its health and damage.
    Enemy& Create(int level, const LevelSectionEnemyProgression&, glm::vec3 position) const;
    /// Applies this kind's settings to an enemy that is on the map already, and disables it. A second call would
    /// multiply the enemy's size once more.
    void UpdateModel(Enemy&, int level, const LevelSectionEnemyProgression&) const;

    /// The figures for `level`. If the balance has none, takes those of the next higher level, or else of the highest
    /// one. Values that are missing there come from lower levels.
    EnemyStats StatsAt(int level) const;
    bool MakesBosses() const { return isBoss == IsBoss::Boss; }
    const std::vector<SpawnInfo>& DieSpawns() const { return dieSpawnConfig.spawn; }

    /// The name and the home world of this kind of enemy. Both functions throw when it has no `model`.
    std::string BaseName() const;
    WorldType HomeWorld() const;
    /// The object with the enemy's ModelView. Throws when there is no ModelView.
    static Object& FindEnemyModel(Object& enemy);

    void OnLoad() override;

private:
    const Enemy& Body() const;
    std::vector<EnemyStats> AllStats() const;
    void SetBody(Enemy&) const;
    void SetAttacks(Enemy&) const;

    std::shared_ptr<Template> model;
    float scale = 1, mass = 3;
    Colour additionColor{1, 1, 1, 0};                // tints the whole body, unless its alpha is 0
    std::map<std::string, Colour> materialOverride;  // colours for parts of the body, by the names of their objects
    std::shared_ptr<Ability> baseAbility, executeAbilityBeforeDie;
    std::shared_ptr<Behaviour> ai;
    IsBoss isBoss = IsBoss::Default;
    DieSpawnConfig dieSpawnConfig;
    std::vector<EnemyStats> stats;  // used when the balance has no row for this kind

public:
    FIELDS(EnemyDesignerData, model, scale, mass, additionColor, materialOverride, baseAbility, executeAbilityBeforeDie,
           ai, isBoss, dieSpawnConfig, stats)
};
NAMES(EnemyDesignerData::IsBoss, Default, Boss, Simple, Epic)
