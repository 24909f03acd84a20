#pragma once

#include <functional>

#include "engine/flow/Routine.h"

class ArenaCamera;
class Enemy;
class Object;
struct SectionData;

/// Published when an enemy appears.
struct EnemySpawnData {
    Enemy& enemy;
    Object& source;  ///< the cloud from which the enemy emerges, or the enemy's own object
};

/// Activates a section and its waves. The routines belong to `map`, so they end with the battle.
namespace MapGenerationUtils {

/// Creates the enemies that are marked on the section's map, and disables them. The balance determines their strength.
void PlaceEnemies(SectionData&);
/// Hides the section's drops until the hero enters.
void HideDrops(SectionData&);

/// Makes a section the active one. The first section, or any with `forceSync`, is complete when this
/// function returns. In others, enemies and drops emerge from clouds while the navigation mesh is baked.
void ActivateSection(RoutineOwner& map, SectionData* prevSection, SectionData& section, ArenaCamera&, bool forceSync);

/// Lets the enemies of the current waves emerge from clouds, two per frame, as soon as the navigation mesh is ready.
/// The routine ends when all are there.
Routine ActivateEnemyWave(RoutineOwner& map, SectionData& section, std::function<bool()> isNavMeshReady);

}  // namespace MapGenerationUtils
