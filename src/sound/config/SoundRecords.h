#pragma once

#include "battle/level/map/MapItemType.h"
#include "engine/sound/SoundEvent.h"
#include "engine/world/Assets.h"
#include "settings/schema/WorldType.h"

/// `movement` is a step; without one, that of the world is heard. What `lifetimeLoopStart` starts ends by itself.
struct EnemySoundConfig {
    std::string name;  ///< its BaseName
    SoundEvent death, hit, spawn, movement, movementStart, movementEnd, jumpStart, jumpEnd, teleportStart, teleportEnd,
        rotationStart, rotationEnd, lifetimeLoopStart, lifetimeLoopEnd, summon;

    FIELDS(EnemySoundConfig, name, death, hit, spawn, movement, movementStart, movementEnd, jumpStart, jumpEnd,
           teleportStart, teleportEnd, rotationStart, rotationEnd, lifetimeLoopStart, lifetimeLoopEnd, summon)
};

/// `celebrate` comes at every kill.
struct HeroSoundConfig {
    std::string name;  ///< his BaseName
    SoundEvent death, hit, celebrate, upgrade, choice;

    FIELDS(HeroSoundConfig, name, death, hit, celebrate, upgrade, choice)
};

struct AbilitySoundConfig {
    std::string name;  ///< its id
    bool disablePickupSound = false;
    SoundEvent pickupSound;
    SoundEvent animationStart;             ///< an enemy winds up
    SoundEvent execSound;                  ///< it starts
    SoundEvent emitSound;                  ///< on each shot, until that meets something
    SoundEvent emitRoundSound;             ///< on whoever fires a volley, until it ends; a BulletAddition's joins it
    SoundEvent collisionSound;             ///< a shot meets something
    SoundEvent terminationSound;           ///< posted in place of stopping the two above, so it must stop their loops
    SoundEvent enchantmentCollisionSound;  ///< its shield is hit
    SoundEvent causeDamageSound, fatalitySound;

    FIELDS(AbilitySoundConfig, name, disablePickupSound, pickupSound, animationStart, execSound, emitSound,
           emitRoundSound, collisionSound, terminationSound, enchantmentCollisionSound, causeDamageSound, fatalitySound)
};

struct ObstacleSoundConfig {
    MapItemType type = MapItemType::Box;  ///< named like the class of the hazard
    SoundEvent activateSound, deactivateSound, chargeSound, dischargeSound;

    FIELDS(ObstacleSoundConfig, type, activateSound, deactivateSound, chargeSound, dischargeSound)
};

struct WorldEnvironmentConfig {
    WorldType type = WorldType::Forest;
    SoundEvent startAmbience, stopAmbience, waterSound, boxHitSound, fenceHitSound, defaultStepSound;

    FIELDS(WorldEnvironmentConfig, type, startAmbience, stopAmbience, waterSound, boxHitSound, fenceHitSound,
           defaultStepSound)
};

/// Records that join those of the SoundConfig, so that each feature keeps its own in a file beside it.
class SoundRecords : public Asset {
public:
    std::vector<EnemySoundConfig> enemies;
    std::vector<HeroSoundConfig> heroes;
    std::vector<AbilitySoundConfig> abilities;
    std::vector<ObstacleSoundConfig> obstacles;
    std::vector<WorldEnvironmentConfig> worlds;

    FIELDS(SoundRecords, enemies, heroes, abilities, obstacles, worlds)
};

/// What a record is found by.
template <class Record>
std::string SoundKeyOf(const Record& record) {
    if constexpr (requires { record.name; })
        return record.name;
    else
        return NameOf(record.type);
}
