/*
 * Plays the sounds of the world in which the battle takes place. Ambience and map music start when
 * a level is loaded and end when it is won or lost; SetBattleShown repeats these steps when a
 * battle is covered and shown again. Water depends on the metadata of the current section, while
 * the default steps and the hits on boxes and fences use the world of the level.
 */
#include "sound/modules/EnvironmentSoundsManager.h"

#include "abilities/AbilityEvents.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "sound/SoundsManager.h"

static WorldType WorldOfLevel() {
    return Runtime::LevelSettingsProvider().Current().LevelDataToLoad().world;
}

EnvironmentSoundsManager::EnvironmentSoundsManager(const Shared& shared) : SoundsManagerModule(shared) {
    auto& battle = eventService.Battle;
    Listen(battle.LevelLoaded, [this] { OnLevelLoaded(); });
    for (auto* end : {&battle.LevelFailed, &battle.LevelSuccess}) Listen(*end, [this](auto&) { OnLevelEnd(); });
    Listen(battle.SectionChanged, [this](const SectionData& section) {
        if (section.soundMetadata) OnSectionChanged(*section.soundMetadata);
    });
    Listen(battle.BulletCollision, [this](const BulletEventData& shot) { OnCollision(shot); });
    Listen(battle.Step, [this](const StepSoundEventData& step) {
        if (step.owner.empty()) PlayDefaultStepSound(step.source);
    });
}

const WorldEnvironmentConfig& EnvironmentSoundsManager::ConfigOfWorld() const {
    return envConfig[NameOf(WorldOfLevel())];
}

void EnvironmentSoundsManager::PlayDefaultStepSound(Object& source) const {
    PlaySoundByEvent(ConfigOfWorld().defaultStepSound, &source);
}

void EnvironmentSoundsManager::SetBattleShown(bool isShown) const {
    if (!isShown) return OnLevelEnd();
    OnLevelLoaded();
    auto* section = CurrentMap().GetCurrentSectionData();
    // OnLevelEnd has stopped the water, so it is started again as if the section had just been
    // entered.
    if (section && section->soundMetadata) OnSectionChanged(*section->soundMetadata);
}

void EnvironmentSoundsManager::OnLevelLoaded() const {
    manager.SetGlobalWorld(WorldOfLevel());
    PlaySoundByEvent(ConfigOfWorld().startAmbience);
    PlaySoundByEvent(config.environmentSoundConfig.mapMusicStart);
}

void EnvironmentSoundsManager::OnLevelEnd() const {
    // Water is chosen by the world of the section and not by that of the level, so the water of
    // every world is stopped.
    for (auto& world : config.environmentSoundConfig.worlds) StopSoundByEvent(world.waterSound);
    PlaySoundByEvent(ConfigOfWorld().stopAmbience);
    PlaySoundByEvent(config.environmentSoundConfig.mapMusicStop);
}

void EnvironmentSoundsManager::OnSectionChanged(const SectionSoundMetadata& section) const {
    auto& water = envConfig[NameOf(section.worldType)].waterSound;
    // Stopped first, so that two sections in a row with the same water don't play it twice at
    // once.
    StopSoundByEvent(water);
    if (section.hasWater) PlaySoundByEvent(water);
}

void EnvironmentSoundsManager::OnCollision(const BulletEventData& shot) const {
    // Hits on fighters are left to AbilitySoundsManager, which listens to this channel too.
    if (shot.target) return;
    if (shot.obstable == MapItemType::Fence) PlaySoundByEvent(ConfigOfWorld().fenceHitSound, &shot.host);
    if (shot.obstable == MapItemType::Box) PlaySoundByEvent(ConfigOfWorld().boxHitSound, &shot.host);
}
