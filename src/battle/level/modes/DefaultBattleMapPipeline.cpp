/*
 * Prepares a battle and decides which sections it plays. BeforeParse comes first: it starts the
 * onboarding and, for a tester, asks for his choices. The results stay in members that the later
 * methods read to choose the sequence, the variants and the starting section, so BeforeParse must
 * have ended before these are called. Meanwhile the collector and the subscription from the
 * constructor record the progress.
 */
#include "battle/level/modes/DefaultBattleMapPipeline.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "debug/pickers/ManualSelectors.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

DefaultBattleMapPipeline::DefaultBattleMapPipeline() {
    // The collector subscribes to the battle's events when it is constructed, so leaving it out is
    // enough to keep an event battle from being saved.
    if (!Runtime::LevelSettingsProvider().IsEventBattle()) collector.emplace();
    disposables += Runtime::EventService().Battle.BeforeSectionChanged.Subscribe(
        [](const SectionData& section) { Runtime::LevelSettingsProvider().Current().SaveMaxSection(section.idx); });
}

Routine DefaultBattleMapPipeline::BeforeParse(Ref<Object> root, Ref<MapInfo> map) {
    auto& services = GameServices::Instance();
    if (services.statModule) statsSender.emplace(*services.levelLifecycle, services.statModule);
    BeginOnboarding();
    bool isTester = Runtime::ConstantGameSettings().isDebug;
    // Maps of version 2 are built from slots, so the tester picks sections there; on other maps he
    // picks the number of a variant.
    if (isTester && map->isVersion2) co_await AskForSections(root);
    if (isTester && !map->isVersion2) co_await AskForVariant();
    co_await NextFrame();
}

Routine DefaultBattleMapPipeline::AskForVariant() {
    Ref<ManualSceneVariantSelector> picker =
        Runtime::ConstantGameSettings().prefManualSceneVariantSelector->Copy().Find<ManualSceneVariantSelector>();
    co_await picker->Execute();
    // The choice must be read before the picker's object is destroyed.
    forceSectionVariant = picker->Selected;
    picker->Owner().Destroy();
}

Routine DefaultBattleMapPipeline::AskForSections(Ref<Object> root) {
    Ref<ManualSectionSelector> picker =
        Runtime::ConstantGameSettings().prefManualSectionSelector->Copy().Find<ManualSectionSelector>();
    picker->Offer(*root);
    // `forceFirstRun` is set only after the picker has closed, so the picker is told the player's
    // real progress here.
    picker->IsFirstPlay = IsFirstPlay();
    co_await picker->Execute();
    if (picker->ResultSequence) preSelectedSequence = *picker->ResultSequence;
    forceFirstRun = picker->ForceFirstRun;
    picker->Owner().Destroy();
}

void DefaultBattleMapPipeline::BeginOnboarding() {
    auto& passed = Runtime::PlayerState().onboardingData.isOnboardingPassed;
    if (passed || Runtime::LevelSettingsProvider().Current().PlayedLevelIndex() != 0) return;
    // `passed` is a reference into the player's state. It is set when the onboarding begins, not
    // when it ends, so a battle that is broken off doesn't bring it back.
    passed = needTutorial = true;
    if (auto& hints = Runtime::ConstantGameSettings().prefBattleTutorialController) hints->Copy();
}

std::string DefaultBattleMapPipeline::CharacterName() const {
    return Runtime::PlayerSettings().Character();
}

int DefaultBattleMapPipeline::StartPlayerSectionIndex(LevelController& map) {
    // A forced first run never calls Load, so the saved battle isn't restored. Otherwise Load does
    // more than find the index: it also changes the map and the hero.
    return forceFirstRun ? 0 : GameServices::Instance().battleStateSaveModule->Load(map);
}

bool DefaultBattleMapPipeline::IsFirstPlay() const {
    return forceFirstRun || Runtime::LevelSettingsProvider().Current().MaxSection() < 1;
}

std::size_t DefaultBattleMapPipeline::GetSectionFromVariants(int sectionIndex, std::vector<SectionData>& variants) {
    // The tester's number applies to every section, so it is capped at the last variant: 5 with
    // three variants gives index 2. This comes before the tutorial logic and skips it. `variants`
    // must not be empty.
    if (forceSectionVariant) return std::min(std::size_t(*forceSectionVariant), variants.size() - 1);
    std::vector<std::size_t> tutorials, usual;
    for (std::size_t i = 0; i < variants.size(); ++i)
        (variants[i].name.ends_with("tutorial") ? tutorials : usual).push_back(i);
    // Checked before the tutorial is considered, so that such a section fails for everyone and not
    // just for players who have passed the onboarding.
    if (usual.empty()) throw Error(fmt::format("section {} has only a tutorial variant", sectionIndex));
    if (!needTutorial || tutorials.empty()) return AnyOf(usual);
    variants[tutorials[0]].onboardingMetadata.isOnboarding = true;
    return tutorials[0];
}

static MapItemSection* SlotOn(const Object& object) {
    auto* slot = object.Find<MapItemSection>();
    if (!slot) throw Error(fmt::format("{} should be a slot for a section", object.Path()));
    return slot;
}

/// A section that was chosen is taken out of its pool, so that no later slot plays it again.
std::vector<MapItemSection*> DefaultBattleMapPipeline::GetSectionSequence(
    const std::vector<MapItemSection*>& allSections) {
    std::vector<MapItemSection*> sections;
    for (auto& chosen : preSelectedSequence) sections.push_back(chosen.Get());
    if (!sections.empty()) return sections;

    bool firstPlay = IsFirstPlay();
    std::map<Object*, std::vector<MapItemSection*>> pools;
    // Several slots can share a pool; its children are collected once, so that no section gets a
    // double chance.
    for (auto* slot : allSections)
        if (slot->pool && !pools.contains(slot->pool.Get()))
            for (auto* child : slot->pool->Children()) pools[slot->pool.Get()].push_back(SlotOn(*child));

    auto choose = [&](MapItemSection& slot) {
        if (slot.pool && slot.firstSection && firstPlay) {
            auto* first = SlotOn(*slot.firstSection);
            // Removed from all pools, because another slot's pool may contain the same section.
            for (auto& [holder, pool] : pools) std::erase(pool, first);
            return first;
        }
        // In a first play, or without a pool, a slot plays its own section. A slot marked
        // `onlyLink` can't, so it draws from its pool even in a first play.
        if ((firstPlay || !slot.pool) && !slot.onlyLink) return &slot;
        auto& pool = pools[slot.pool.Get()];
        if (pool.empty()) throw Error(fmt::format("no section is left for the slot {}", slot.Owner().name));
        auto chosen = pool.begin() + Engine::Random().Range(0, int(pool.size()));
        auto* section = *chosen;
        pool.erase(chosen);
        return section;
    };
    std::vector<std::pair<int, MapItemSection*>> sequence;
    // Sections are drawn in the order of `allSections`, but played by the slot's index, not that
    // of the drawn section. Slots with the indices 2, 1, 1 are played as second, third, first.
    for (auto* slot : allSections) sequence.emplace_back(slot->index, choose(*slot));
    std::ranges::stable_sort(sequence, {}, &std::pair<int, MapItemSection*>::first);
    for (auto& [index, section] : sequence) sections.push_back(section);
    return sections;
}
