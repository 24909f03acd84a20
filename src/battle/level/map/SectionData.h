#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "battle/actors/drops/IAnyDrop.h"
#include "battle/level/map/SectionSoundMetadata.h"
#include "battle/level/walls/ISectionWall.h"
#include "engine/draw/Colour.h"
#include "engine/navigation/NavMeshData.h"
#include "engine/physics/Collider.h"
#include "engine/world/Bounds.h"
#include "settings/schema/Level.h"

class Enemy;
class GridOverlay;
class IWorldStyleData;
class NavSurface;

struct OnboardingMetadata {
    bool isOnboarding = false;  ///< true: this variant was chosen to teach a new player
};

/// The colours with which a map builder draws boxes, water and floors.
struct MapGenrationContext {
    Colour boxMaterial;
    std::map<int, Colour> waterMaterials;
    std::map<std::string, Colour> floorMaterials;
};

/// One section of a battle's map: a piece of ground with its enemies, between an entrance and an exit. Its address
/// never changes during the battle, so events pass it by reference.
struct SectionData {
    SectionData() = default;
    SectionData(SectionData&&) = default;
    SectionData& operator=(SectionData&&) = default;

    int idx = 0;           ///< position in the order of sections, from 0
    int variantIndex = 0;  ///< index of the variant that was chosen for this section
    std::string name, originalName;
    Ref<Object> sectionRoot;
    Bounds bounds;                ///< area of the floor
    Ref<BoxCollider> camSection;  ///< limits how far the camera moves; without one, it stands still
    Ref<ISectionWall> sectionWall;
    Ref<BoxCollider> backWall;  ///< closes the entrance until the hero comes; no map of the game has one
    std::shared_ptr<IWorldStyleData> worldStyleData;
    LevelSection meta;  ///< the section's row in the balance
    OnboardingMetadata onboardingMetadata;
    std::optional<SectionSoundMetadata> soundMetadata;

    std::vector<Ref<Collider>> colliders;  ///< walls of the previous section that stand on the ground of this one
    std::vector<Ref<NavSurface>> surfaces;
    /// The navigation mesh of each surface, while the hero is in this section. The next section reuses this memory.
    std::vector<std::shared_ptr<NavMeshData>> surfaceData;
    std::vector<NavMeshDataInstance> surfaceDataInstance;

    std::vector<Ref<Enemy>> enemies;  ///< enemies of the map and those that were summoned, including dead ones
    std::vector<Ref<IAnyDrop>> drop;
    std::vector<int> currentWave;    ///< numbers of the waves that have appeared
    std::vector<int> waveAvailable;  ///< numbers of the waves that haven't appeared yet, the next one first

    // Notes of a map builder; in battles, they stay empty
    std::shared_ptr<GridOverlay> overlay;
    std::vector<std::vector<std::vector<std::string>>> objects;  ///< names of the objects in each cell
    std::vector<Ref<Object>> sectionObjects;
    Ref<BoxCollider> trigger;
    std::shared_ptr<MapGenrationContext> mapGenrationContext;

    /// The far end of the ground that fighters can stand on: the wall with the exit also stands on the floor.
    float FarEnd() const { return bounds.Max().z - 1.2f; }
    /// A place in front of the exit, where the hero can stand.
    glm::vec3 EndPosition() const { return {bounds.centre.x, bounds.centre.y, bounds.Max().z - 2.82f}; }
    int EnemyLevel() const { return meta.enemyLevel; }
    const LevelSectionEnemyProgression& EnemyProgression() const { return meta.enemyProgression; }
};
