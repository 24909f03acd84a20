#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/actors/drops/IAnyDrop.h"
#include "battle/level/map/SectionSoundMetadata.h"
#include "battle/level/walls/ISectionWall.h"
#include "engine/navigation/NavMeshData.h"
#include "engine/physics/Collider.h"
#include "engine/world/Bounds.h"
#include "settings/schema/Level.h"

class Enemy;
class IWorldStyleData;
class NavSurface;

struct OnboardingMetadata {
    bool isOnboarding = false;  ///< this variant was chosen to teach a new player
};

/// One section of a battle's map: a piece of ground with its enemies, between an entrance and an exit. It stays at the
/// same address for the whole battle, so events hand it on by reference.
struct SectionData {
    SectionData() = default;
    SectionData(SectionData&&) = default;
    SectionData& operator=(SectionData&&) = default;

    int idx = 0;           ///< its place in the order of sections, from 0
    int variantIndex = 0;  ///< which of its variants was chosen
    std::string name, originalName;
    Ref<Object> sectionRoot;
    Bounds bounds;                ///< its floor
    Ref<BoxCollider> camSection;  ///< the camera stays within; it may have none
    Ref<ISectionWall> sectionWall;
    Ref<BoxCollider> backWall;  ///< closes the entrance until the hero comes; most sections have none
    std::shared_ptr<IWorldStyleData> worldStyleData;
    LevelSection meta;  ///< its row of the balance
    OnboardingMetadata onboardingMetadata;
    std::optional<SectionSoundMetadata> soundMetadata;

    std::vector<Ref<Collider>> colliders;  ///< walls of the previous section that stand on this one's ground
    std::vector<Ref<NavSurface>> surfaces;
    /// One for each surface while the hero is here; the next section takes them over.
    std::vector<std::shared_ptr<NavMeshData>> surfaceData;
    std::vector<NavMeshDataInstance> surfaceDataInstance;

    std::vector<Ref<Enemy>> enemies;  ///< placed here, or joined later; the dead too
    std::vector<Ref<IAnyDrop>> drop;
    std::vector<int> currentWave;    ///< the waves that have come into play
    std::vector<int> waveAvailable;  ///< the waves still to come, the next one first

    /// A place before the exit where the hero can stand.
    glm::vec3 EndPosition() const { return {bounds.centre.x, bounds.centre.y, bounds.Max().z - 2.82f}; }
    int EnemyLevel() const { return meta.enemyLevel; }
    const LevelSectionEnemyProgression& EnemyProgression() const { return meta.enemyProgression; }
};
