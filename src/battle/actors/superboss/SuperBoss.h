#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "settings/schema/RangeProperty.h"

struct EnemyData;

/// Makes one boss of several enemies. They share the health that `settings` contains.
class SuperBossAI : public Asset {
public:
    virtual void Setup(const std::vector<Enemy*>& enemies, const EnemyData& settings) const;
    FIELDS(SuperBossAI)
};

struct SuperBossItem {
    std::shared_ptr<EnemyDesignerData> enemy;
    RangeProperty count{1, 1};
    FIELDS(SuperBossItem, enemy, count)
};

struct SuperBoss {
    std::shared_ptr<SuperBossAI> ai;
    std::vector<SuperBossItem> items;  ///< the boss has the name of the first one
    FIELDS(SuperBoss, ai, items)
};

/// Marks the place on the map where a boss of several parts appears.
class MapItemSuperBoss : public Component {
public:
    /// Makes the parts, disabled and each marked as a boss. Throws when the marker's settings are incomplete.
    std::vector<Enemy*> MakeParts(int level, const LevelSectionEnemyProgression&) const;

private:
    EnemyData Row(const LevelSectionEnemyProgression&) const;

    SuperBoss superBoss;
    std::string settings;           // name of the boss's row among the enemies of the balance
    std::vector<glm::vec3> places;  // positions of the parts, relative to the marker

public:
    FIELDS(MapItemSuperBoss, superBoss, settings, places)
};
