#include "battle/level/modes/DefaultBattleMapPipeline.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>

#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "debug/pickers/ManualSelectors.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

DefaultBattleMapPipeline::DefaultBattleMapPipeline() {
    if (!Runtime::LevelSettingsProvider().IsEventBattle()) collector.emplace();
    disposables += Runtime::EventService().Battle.BeforeSectionChanged.Subscribe(
        [](const SectionData& section) { Runtime::LevelSettingsProvider().Current().SaveMaxSection(section.idx); });
}

Routine DefaultBattleMapPipeline::BeforeParse(Ref<Object> root, Ref<MapInfo> map) {
    auto& services = GameServices::Instance();
    if (services.statModule) statsSender.emplace(*services.levelLifecycle, services.statModule);
    BeginOnboarding();
    // A battle that is resumed has the same sections as before.
    mapNumber = collector ? BattleStateModel().MapNumber() : Engine::Random().Range(0, 1000);
    bool isTester = Runtime::ConstantGameSettings().isDebug;
    if (isTester && map->isVersion2) co_await AskForSections(root);
    if (isTester && !map->isVersion2) co_await AskForVariant();
    co_await NextFrame();
}

Routine DefaultBattleMapPipeline::AskForVariant() {
    Ref<ManualSceneVariantSelector> picker =
        Runtime::ConstantGameSettings().prefManualSceneVariantSelector->Copy().Find<ManualSceneVariantSelector>();
    co_await picker->Execute();
    forceSectionVariant = picker->Selected;
    picker->Owner().Destroy();
}

Routine DefaultBattleMapPipeline::AskForSections(Ref<Object> root) {
    Ref<ManualSectionSelector> picker =
        Runtime::ConstantGameSettings().prefManualSectionSelector->Copy().Find<ManualSectionSelector>();
    picker->Offer(*root);
    picker->IsFirstPlay = IsFirstPlay();
    co_await picker->Execute();
    if (picker->ResultSequence) preSelectedSequence = *picker->ResultSequence;
    forceFirstRun = picker->ForceFirstRun;
    picker->Owner().Destroy();
}

/// The tutorial comes again until the hero has got through the two sections that teach him to run and to shoot. Its
/// hints also help in the next battles, if the player still doesn't shoot.
void DefaultBattleMapPipeline::BeginOnboarding() {
    constexpr int sectionsToLearn = 2, battlesWithHints = 3;
    auto& state = Runtime::PlayerState();
    bool isLearnt = state.onboardingData.isOnboardingPassed && state.miscData.maxSection >= sectionsToLearn;
    needTutorial = !isLearnt && Runtime::LevelSettingsProvider().Current().PlayedLevelIndex() == 0;
    if (collector) needTutorial = BattleStateModel().HasTutorial(needTutorial);
    if (needTutorial) state.onboardingData.isOnboardingPassed = true;
    auto& hints = Runtime::ConstantGameSettings().prefBattleTutorialController;
    if (hints && (needTutorial || state.statisticData->startCompanyCount <= battlesWithHints)) hints->Copy();
}

std::string DefaultBattleMapPipeline::CharacterName() const {
    return Runtime::PlayerSettings().Character();
}

int DefaultBattleMapPipeline::StartPlayerSectionIndex(LevelController& map) {
    return forceFirstRun ? 0 : GameServices::Instance().battleStateSaveModule->Load(map);
}

bool DefaultBattleMapPipeline::IsFirstPlay() const {
    return forceFirstRun || Runtime::LevelSettingsProvider().Current().MaxSection() < 1;
}

/// Chooses among the alternatives for a place of the map. They take turns in an order that is random for each round and
/// place. So a player who has lost comes through other sections in his next battle, and no sections always come
/// together.
std::size_t DefaultBattleMapPipeline::TurnOf(int place, std::size_t alternatives) const {
    const auto battle = std::size_t(mapNumber) + alternatives, round = battle / alternatives;
    // Two simply alternate: any other order would repeat one at once.
    if (alternatives <= 2) return (battle + std::size_t(place)) % alternatives;
    auto orderOf = [&](std::size_t nth) {
        Random random;
        random.Seed(std::uint64_t(place) << 32 | nth);
        std::vector<std::size_t> order(alternatives);
        std::iota(order.begin(), order.end(), 0);
        for (std::size_t i = alternatives; i > 1; --i)
            std::swap(order[i - 1], order[std::size_t(random.Range(0, int(i)))]);
        return order;
    };
    auto order = orderOf(round);
    if (order.front() == orderOf(round - 1).back()) std::swap(order.front(), order[1]);
    return order[battle % alternatives];
}

std::size_t DefaultBattleMapPipeline::GetSectionFromVariants(int sectionIndex, std::vector<SectionData>& variants) {
    if (forceSectionVariant) return std::min(std::size_t(*forceSectionVariant), variants.size() - 1);
    std::vector<std::size_t> tutorials, usual;
    for (std::size_t i = 0; i < variants.size(); ++i)
        (variants[i].name.ends_with("tutorial") ? tutorials : usual).push_back(i);
    if (usual.empty()) throw Error(fmt::format("section {} has only a tutorial variant", sectionIndex));
    if (!needTutorial || tutorials.empty()) return usual[TurnOf(sectionIndex, usual.size())];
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
    for (auto* slot : allSections)
        if (slot->pool && !pools.contains(slot->pool.Get()))
            for (auto* child : slot->pool->Children()) pools[slot->pool.Get()].push_back(SlotOn(*child));

    auto choose = [&](MapItemSection& slot) {
        if (slot.pool && slot.firstSection && firstPlay) {
            auto* first = SlotOn(*slot.firstSection);
            for (auto& [holder, pool] : pools) std::erase(pool, first);
            return first;
        }
        if ((firstPlay || !slot.pool) && !slot.onlyLink) return &slot;
        auto& pool = pools[slot.pool.Get()];
        if (pool.empty()) throw Error(fmt::format("no section is left for the slot {}", slot.Owner().name));
        auto chosen = pool.begin() + std::ptrdiff_t(TurnOf(slot.index, pool.size()));
        auto* section = *chosen;
        pool.erase(chosen);
        return section;
    };
    std::vector<std::pair<int, MapItemSection*>> sequence;
    for (auto* slot : allSections) sequence.emplace_back(slot->index, choose(*slot));
    std::ranges::stable_sort(sequence, {}, &std::pair<int, MapItemSection*>::first);
    for (auto& [index, section] : sequence) sections.push_back(section);
    return sections;
}
