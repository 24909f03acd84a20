/*
 * Adds UIMarker components to objects that a list creates at run time, so that tutorial steps can
 * refer to them by id. One placer waits for a first child; the other two ask a condition which
 * gear is meant and look for the tiles that show it. If nothing suitable is found, no marker is
 * placed.
 */
#include "tutorial/actions/MarkerPlacers.h"

#include <algorithm>

#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"
#include "tutorial/actions/GearTiles.h"

static void PlaceMarker(Object& element, std::string id, InteractionType type = InteractionType::Click) {
    auto& marker = element.Add<UIMarker>();
    marker.Id = std::move(id);
    marker.InteractionType = type;
    marker.Shape = Rectangle::Of(&element);
}

void UIMarkerToFirstChild::Execute() {
    // The first function may take front() because it runs once the second has seen a child.
    disposables += Scheduler::WaitUntil([this] { PlaceMarker(*Owner().Children().front(), Id, InteractionType); },
                                        [this] { return !Owner().Children().empty(); });
}

void UIMarkerToUpgradeableGearItem::Execute() {
    for (auto& container : m_containers)
        if (auto* tile = GearTiles::Upgradeable(*container)) return PlaceMarker(tile->Owner(), "equipUpgradeTarget");
}

/// All gear tiles, the topmost scene's first: the fusing page covers the gear page, which shows the same pieces.
static std::vector<GearItem*> TilesFromTheTop() {
    std::vector<GearItem*> tiles;
    for (auto& scene : Engine::Scenes().All())
        for (auto* root : scene->Roots()) std::ranges::copy(root->FindAllInChildren<GearItem>(), back_inserter(tiles));
    std::ranges::reverse(tiles);
    return tiles;
}

void UIMarkersToFuseableGearItems::Execute() {
    auto result = GearTiles::Check("canFuseAnyGear");
    if (!result.IsSatisfied) return;
    auto all = TilesFromTheTop();
    auto place = [](GearItem* tile) { return tile->Owner().SiblingIndex(); };
    std::vector<GearItem*> chosen;
    for (auto& group : result.TargetGearIds) {
        auto* first = GearTiles::Showing(all, group.front());
        // Keeps the group whose first piece has the lowest sibling index. For first pieces at 5, 2
        // and 7, the second group replaces the first and the third is skipped; a tie keeps the
        // earlier group.
        if (!first || (!chosen.empty() && place(chosen.front()) <= place(first))) continue;
        chosen.clear();
        for (auto& id : group)
            if (auto* tile = GearTiles::Showing(all, id)) chosen.push_back(tile);
    }
    // Sorted after the loop, which needs the group's first piece at the front. The numbers then
    // follow the order of the tiles.
    std::ranges::stable_sort(chosen, {}, place);
    for (int number = 0; auto* tile : chosen) PlaceMarker(tile->Owner(), "fuseTarget" + std::to_string(number++));
}
