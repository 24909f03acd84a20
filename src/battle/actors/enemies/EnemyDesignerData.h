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

/// A kind of enemy, as designers put it together: a body, a behaviour, an attack, and what sets it apart from others
/// with the same body. Its figures stand in the balance, under its name.
class EnemyDesignerData : public Asset {
public:
    enum class IsBoss { Default, Boss, Simple, Epic };  ///< Default: as the body says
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

    /// Makes an enemy, disabled, whose strength follows the level and the section's progression.
    Enemy& Create(int level, const LevelSectionEnemyProgression&, glm::vec3 position) const;
    /// Sets up an enemy that is on the map already, and disables it. Only once for each enemy.
    void UpdateModel(Enemy&, int level, const LevelSectionEnemyProgression&) const;

    /// The figures of the lowest level in the balance that isn't below this one, or else of the highest. Values that
    /// are missing there come from lower levels.
    EnemyStats StatsAt(int level) const;
    bool MakesBosses() const { return isBoss == IsBoss::Boss; }
    const std::vector<SpawnInfo>& DieSpawns() const { return dieSpawnConfig.spawn; }

    /// The name and the home world of its enemies. Both throw when it has no `model`.
    std::string BaseName() const;
    WorldType HomeWorld() const;
    /// The object with the enemy's ModelView. Throws when there is none.
    static Object& FindEnemyModel(Object& enemy);

    void OnLoad() override;

private:
    const Enemy& Body() const;
    std::vector<EnemyStats> AllStats() const;
    void SetBody(Enemy&) const;
    void SetAttacks(Enemy&) const;

    std::shared_ptr<Template> model;
    float scale = 1, mass = 3;
    Colour additionColor{1, 1, 1, 0};                // laid over its whole body
    std::map<std::string, Colour> materialOverride;  // the main colours of parts of its body, by name
    std::shared_ptr<Ability> baseAbility, executeAbilityBeforeDie;
    std::shared_ptr<Behaviour> ai;
    IsBoss isBoss = IsBoss::Default;
    DieSpawnConfig dieSpawnConfig;
    std::vector<EnemyStats> stats;  // when the balance has none

public:
    FIELDS(EnemyDesignerData, model, scale, mass, additionColor, materialOverride, baseAbility, executeAbilityBeforeDie,
           ai, isBoss, dieSpawnConfig, stats)
};
NAMES(EnemyDesignerData::IsBoss, Default, Boss, Simple, Epic)
