/*
 * Plays the sounds of hazards on their owner objects when they start, stop, charge and discharge,
 * with a table that pairs each channel with a member of the record.
 */
#include "sound/modules/ObstacleSoundsManager.h"

#include "battle/level/hazards/InteractiveObstacle.h"
#include "core/events/EventService.h"
#include "engine/world/Object.h"

ObstacleSoundsManager::ObstacleSoundsManager(const Shared& shared) : SoundsManagerModule(shared) {
    auto& battle = eventService.Battle;
    const std::pair<Channel<InteractiveObstacle&>&, SoundEvent ObstacleSoundConfig::*> eventSounds[] = {
        {battle.InteractiveObstaclePlay, &ObstacleSoundConfig::activateSound},
        {battle.InteractiveObstacleStop, &ObstacleSoundConfig::deactivateSound},
        {battle.InteractiveObstacleCharge, &ObstacleSoundConfig::chargeSound},
        {battle.InteractiveObstacleDischarge, &ObstacleSoundConfig::dischargeSound},
    };
    for (auto& [channel, sound] : eventSounds)
        Listen(channel, [this, sound = sound](InteractiveObstacle& hazard) {
            // The name of the hazard's class is the key, so it must equal the MapItemType name
            // that SoundKeyOf returns for the record.
            PlaySoundByEvent(obstacleConfig[hazard.Class().name].*sound, &hazard.Owner());
        });
}
