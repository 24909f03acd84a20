#pragma once

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "settings/schema/RangeProperty.h"

struct EnemyData;

/// Makes one boss of several enemies: they have one health, as much as the row says.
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

/// A boss of several parts will stand here.
class MapItemSuperBoss : public Component {
public:
    /// The parts, switched off and each a boss. Throws for what the marker lacks.
    std::vector<Enemy*> MakeParts(int level, const LevelSectionEnemyProgression&) const;

private:
    EnemyData Row(const LevelSectionEnemyProgression&) const;

    SuperBoss superBoss;
    std::string settings;           // its row among the enemies of the balance
    std::vector<glm::vec3> places;  // around the marker, one for each part in their order

public:
    FIELDS(MapItemSuperBoss, superBoss, settings, places)
};
