/*
 * Examines a level's scene template without starting the level, and gathers messages about its
 * service, squads and roads. FaultInSquad names the first problem of one squad, while FaultsInRoad
 * goes on through the whole scene, so one pass can report several. It gives up early just when the
 * service or its settings are absent, since the later checks read them.
 */
#include "minigame/road/RoadCheck.h"

#include <fmt/format.h>

#include <algorithm>

#include "minigame/map/LevelSettings.h"
#include "minigame/road/GameService.h"
#include "minigame/road/RoadNode.h"

namespace RozizuzuZizizod {

/// What is wrong with a squad; empty when it can be shown.
static std::string FaultInSquad(const std::vector<SoliderViewData>& figures, const GameSettings& settings) {
    std::size_t count = figures.size();
    auto& schemas = settings.PivotData.Schemas;
    // Schemas are indexed by squad size minus one: three figures need schemas[2] with at least
    // three places. Zero is tested first, because count - 1 would wrap around.
    if (count == 0 || count > schemas.size() || schemas[count - 1].Schema.size() < count)
        return fmt::format("PivotData has no schema for {} figures", count);
    if (std::min(settings.LeftSchema.Schema.size(), settings.RightSchema.Schema.size()) < count)
        return fmt::format("LeftSchema and RightSchema have no places for {} figures", count);
    // An empty ViewName stands for the default figure, so it fails here just when
    // DefaultSoliderView is missing.
    for (auto& figure : figures)
        if (!settings.SoliderView(figure.ViewName)) return fmt::format("there is no figure \"{}\"", figure.ViewName);
    return {};
}

std::vector<std::string> FaultsInRoad(const std::string& scene) {
    std::vector<std::string> faults;
    auto note = [&](const std::string& key, const std::string& fault) {
        // Empty faults are dropped, so a result of FaultInSquad can be passed on without a test.
        if (!fault.empty()) faults.push_back(fmt::format("{}.Scene.yaml: {}: {}", scene, key, fault));
    };
    auto& objects = LoadAsset<SceneTemplate>(scene)->Root();
    auto* service = objects.FindInChildren<GameService>(Object::Look::All);
    if (!service || !service->GameSettings || !service->LevelSettings || service->GameSettings->LevelPresets.empty()) {
        note("GameService", "it needs LevelSettings, and GameSettings with a preset");
        return faults;
    }
    auto& settings = *service->GameSettings;
    auto& upgrades = service->LevelSettings->PlayUpgradeSequence;
    for (std::size_t i = 0; i < upgrades.size(); ++i)
        note(fmt::format("PlayUpgradeSequence[{}]", i), FaultInSquad(upgrades[i].Sequence, settings));

    int players = 0;
    for (auto* node : objects.FindAllInChildren<RoadNode>(Object::Look::All)) {
        auto& name = node->Owner().name;
        bool isPlayer = node->NodeSettings.BattleSide == BattleSide::Player;
        players += isPlayer;
        // The player's own figures are checked just when there is no upgrade sequence; otherwise
        // the sequence was checked above in their place.
        if (!isPlayer || upgrades.empty())
            note(name + ".ViewData", FaultInSquad(node->NodeSettings.ViewData, settings));
        if (std::ranges::count(node->NextNodes, Ref<RoadNode>())) note(name + ".NextNodes", "a road leads to no node");
    }
    // Zero and two are both errors: with none there is no squad to move, and with several, each
    // one registered would replace GameService's Player.
    if (players != 1) note("BattleSide", fmt::format("{} nodes are the player's, instead of one", players));
    return faults;
}

}  // namespace RozizuzuZizizod
