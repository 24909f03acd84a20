#pragma once

#include "engine/flow/Routine.h"

class Enemy;
class Object;
struct SectionData;

/// An enemy comes into play.
struct EnemySpawnData {
    Enemy& enemy;
    Object& source;  ///< the cloud that it comes out of, or itself
};

/// Makes the enemies for which the section has places, as strong as the balance says, and switches them off.
void PlaceEnemies(SectionData&);

/// The current waves are there.
void ActivateWaveAtOnce(SectionData&);
/// They come out of clouds, two a frame, but not before that moment of the game's clock. The routines belong to `map`.
Routine ActivateEnemyWave(RoutineOwner& map, SectionData& section, double notBefore);
