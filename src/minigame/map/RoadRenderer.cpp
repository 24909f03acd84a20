/*
 * Collects the road nodes below its object, turns their links into a list of roads, and draws each
 * road as a pooled line with a shadow line. The nodes are gathered in OnCreate, so other
 * components can read allNodes from their OnStart. Roads without a way back also get a sign,
 * placed by PointAlongRoad.
 */
#include "minigame/map/RoadRenderer.h"

#include <cmath>

#include "minigame/road/GameService.h"

namespace RozizuzuZizizod {

Object& PointAlongRoad(const Template& arrow, Object& parent, const RoadNode& from, const RoadNode& to,
                       float distance) {
    glm::vec3 start = from.Owner().Position(), way = Normalized(to.Owner().Position() - start);
    auto& copy = arrow.Copy(&parent);
    copy.SetPosition(start + way * distance);
    // The arrow points along y, so the angle is measured from y and negated: for a way of (1, 0),
    // atan2 gives 90 degrees, and a turn by -90 about z points the arrow along x.
    copy.SetLocalRotation(FromAngles({0, 0, -glm::degrees(std::atan2(way.x, way.y))}));
    return copy;
}

void RoadRenderer::OnCreate() {
    Instance = this;
    for (auto* node : Owner().FindAllInChildren<RoadNode>()) allNodes.push_back(node);
}

void RoadRenderer::OnStart() {
    lrPool.emplace([this]() -> auto& { return *LROriginal; }, 10, false, &GameService::Instance->Owner());
    DrawRoads(GetAllWays(allNodes));
}

RoadRenderer::Ways RoadRenderer::GetAllWays(const std::vector<Ref<RoadNode>>& nodes) {
    Ways ways;
    // A pair is skipped if it is listed in either order, so a two-way road keeps the direction in
    // which it was found first.
    for (auto& node : nodes)
        for (auto& next : node->NextNodes)
            if (!std::ranges::count(ways, std::pair(node, next)) && !std::ranges::count(ways, std::pair(next, node)))
                ways.emplace_back(node, next);
    return ways;
}

void RoadRenderer::DrawRoads(const Ways& ways) {
    int index = 0;
    for (auto& [from, to] : ways) {
        glm::vec3 start = from->Owner().Position(), end = to->Owner().Position();
        DrawOneRoad(start, end, false, index);
        DrawOneRoad(start, end, true, index++);
        if (!oneWaySign || to->LeadsTo(*from)) continue;
        // On a road that leads up, the sign stands past the middle: a squad and its number cover the road's lower part.
        float part = 0.5f + 0.16f * std::pow(Normalized(end - start).y, 9.f);
        // The odd power keeps the sign of y: a road straight up gives 0.66, a level one 0.5, one
        // straight down 0.34. At 45 degrees it is still about 0.507.
        PointAlongRoad(*oneWaySign, Owner(), *from, *to, glm::distance(start, end) * part);
    }
}

void RoadRenderer::DrawOneRoad(glm::vec3 start, glm::vec3 end, bool isShadow, int index) {
    auto& preset = LevelSettings::Instance->LevelPreset;
    // Both lines of a road share an index, so the shadow has a z 0.1 greater: 0.01 and 0.11 for
    // the first road.
    float z = float(index + 1) * 0.01f + (isShadow ? 0.1f : 0), lift = isShadow ? 0.04f : 0;
    auto& line = lrPool->Take();
    line.points = {{start.x, start.y + lift, z}, {end.x, end.y + lift, z}};
    line.order = isShadow ? -1 : 0;
    line.colour = isShadow ? preset.ShadowsMaterial : preset.RoadColor;
    if (isShadow) line.width = shadowWidth;
}

}  // namespace RozizuzuZizizod
