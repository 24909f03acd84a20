#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/actors/drops/IAnyDrop.h"
#include "battle/level/walls/ISectionWall.h"
#include "engine/physics/Collider.h"
#include "engine/world/Bounds.h"
#include "settings/schema/Level.h"

class Enemy;
class WorldStyle;

/// One section of a battle's map: a piece of ground with its enemies, between an entrance and an exit. The map keeps it
/// where it is for the whole battle, so events hand it on by reference.
struct SectionData {
    SectionData() = default;
    SectionData(SectionData&&) = default;
    SectionData& operator=(SectionData&&) = default;

    int idx = 0;  ///< its place on the way, from 0
    std::string name;
    Ref<Object> sectionRoot;
    Bounds bounds;                ///< its floor
    Ref<BoxCollider> camSection;  ///< the camera stays within; it may have none
    Ref<ISectionWall> sectionWall;
    std::shared_ptr<WorldStyle> worldStyleData;
    LevelSection meta;  ///< its row of the balance

    std::vector<Ref<Enemy>> enemies;  ///< placed here, or joined later; the dead too
    std::vector<Ref<IAnyDrop>> drop;
    std::vector<int> currentWave;    ///< that have come into play
    std::vector<int> waveAvailable;  ///< still to come, the next one first

    /// Before the exit, where the hero may stand.
    glm::vec3 EndPosition() const { return {bounds.centre.x, bounds.centre.y, bounds.Max().z - 2.82f}; }
    int EnemyLevel() const { return meta.enemyLevel; }
    const LevelSectionEnemyProgression& EnemyProgression() const { return meta.enemyProgression; }
};
