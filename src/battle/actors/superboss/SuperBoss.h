#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "settings/schema/RangeProperty.h"

struct EnemyData;

/// Makes one boss of several enemies: they share one health, as much as `settings` says.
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
    std::vector<SuperBossItem> items;  ///< the first gives the boss his name
    FIELDS(SuperBoss, ai, items)
};

/// Marks the place of a boss that consists of several parts.
class MapItemSuperBoss : public Component {
public:
    /// Makes the parts, disabled and each marked as a boss. Throws when this marker lacks something.
    std::vector<Enemy*> MakeParts(int level, const LevelSectionEnemyProgression&) const;

private:
    EnemyData Row(const LevelSectionEnemyProgression&) const;

    SuperBoss superBoss;
    std::string settings;           // its row among the enemies of the balance
    std::vector<glm::vec3> places;  // around the marker, one for each part in their order

public:
    FIELDS(MapItemSuperBoss, superBoss, settings, places)
};
