#pragma once

#include "battle/level/map/MapItemType.h"
#include "engine/sound/SoundEvent.h"
#include "engine/world/Assets.h"
#include "settings/schema/WorldType.h"

/// The sounds of one kind of enemy. `movement` is played at each step; if it is empty, the step sound of the world is
/// used. `lifetimeLoopStart` is played as long as the enemy is enabled.
struct EnemySoundConfig {
    std::string name;  ///< `BaseName` of the enemy
    SoundEvent death, hit, spawn, movement, movementStart, movementEnd, jumpStart, jumpEnd, teleportStart, teleportEnd,
        rotationStart, rotationEnd, lifetimeLoopStart, lifetimeLoopEnd, summon;

    FIELDS(EnemySoundConfig, name, death, hit, spawn, movement, movementStart, movementEnd, jumpStart, jumpEnd,
           teleportStart, teleportEnd, rotationStart, rotationEnd, lifetimeLoopStart, lifetimeLoopEnd, summon)
};

/// The sounds of one hero. `celebrate` is played whenever an enemy dies.
struct HeroSoundConfig {
    std::string name;  ///< `BaseName` of the hero
    SoundEvent death, hit, celebrate, upgrade, choice;

    FIELDS(HeroSoundConfig, name, death, hit, celebrate, upgrade, choice)
};

struct AbilitySoundConfig {
    std::string name;  ///< id of the ability
    bool disablePickupSound = false;
    SoundEvent pickupSound;
    SoundEvent animationStart;  ///< played when an enemy starts its attack animation
    SoundEvent execSound;       ///< played when the ability starts
    SoundEvent emitSound;       ///< played on each shot, until the shot hits something
    SoundEvent emitRoundSound;  ///< played on the shooter for each volley, until the ability ends
    SoundEvent collisionSound;  ///< played when a shot hits something
    /// If set, this is played when `emitSound` or `emitRoundSound` would be stopped, and these play to their end. If
    /// they are loops, it must stop them.
    SoundEvent terminationSound;
    SoundEvent enchantmentCollisionSound;  ///< played when the ability's shield is hit
    SoundEvent causeDamageSound, fatalitySound;

    FIELDS(AbilitySoundConfig, name, disablePickupSound, pickupSound, animationStart, execSound, emitSound,
           emitRoundSound, collisionSound, terminationSound, enchantmentCollisionSound, causeDamageSound, fatalitySound)
};

struct ObstacleSoundConfig {
    MapItemType type = MapItemType::Box;  ///< type of the hazard; it has the name of the hazard's class
    SoundEvent activateSound, deactivateSound, chargeSound, dischargeSound;

    FIELDS(ObstacleSoundConfig, type, activateSound, deactivateSound, chargeSound, dischargeSound)
};

struct WorldEnvironmentConfig {
    WorldType type = WorldType::Forest;
    SoundEvent startAmbience, stopAmbience, waterSound, boxHitSound, fenceHitSound, defaultStepSound;

    FIELDS(WorldEnvironmentConfig, type, startAmbience, stopAmbience, waterSound, boxHitSound, fenceHitSound,
           defaultStepSound)
};

/// Records that are added to those of the SoundConfig, so that each feature can have its own file with sounds.
class SoundRecords : public Asset {
public:
    std::vector<EnemySoundConfig> enemies;
    std::vector<HeroSoundConfig> heroes;
    std::vector<AbilitySoundConfig> abilities;
    std::vector<ObstacleSoundConfig> obstacles;
    std::vector<WorldEnvironmentConfig> worlds;

    FIELDS(SoundRecords, enemies, heroes, abilities, obstacles, worlds)
};

/// Returns the key by which a record is found.
template <class Record>
std::string SoundKeyOf(const Record& record) {
    if constexpr (requires { record.name; })
        return record.name;
    else
        return NameOf(record.type);
}
