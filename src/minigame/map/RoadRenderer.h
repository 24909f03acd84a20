#pragma once

#include <optional>

#include "engine/draw/arena/LineView.h"
#include "minigame/road/RoadNode.h"
#include "minigame/toolkit/PrimitivePool.h"

namespace RozizuzuZizizod {

/// Places a copy of an arrow, which points along its own y axis, on the road between two nodes, `distance` from the
/// first.
Object& PointAlongRoad(const Template& arrow, Object& parent, const RoadNode& from, const RoadNode& to, float distance);

/// Draws the roads between its child nodes.
class RoadRenderer : public Component {
public:
    using Ways = std::vector<std::pair<Ref<RoadNode>, Ref<RoadNode>>>;

    static inline Ref<RoadRenderer> Instance;
    std::vector<Ref<RoadNode>> allNodes;

    /// All roads; a two-way road is listed once.
    static Ways GetAllWays(const std::vector<Ref<RoadNode>>& allNodes);
    void DrawRoads(const Ways&);
    void DrawOneRoad(glm::vec3 start, glm::vec3 end, bool isShadow, int index);

    void OnCreate() override;
    void OnStart() override;

private:
    std::shared_ptr<Template> LROriginal;
    std::shared_ptr<Template> oneWaySign;  // the sign that shows the direction of a one-way road, near its middle
    float shadowWidth = 0.3f;
    std::optional<Minigames::Tools::PrimitivePool<LineView>> lrPool;

public:
    FIELDS(RoadRenderer, LROriginal, oneWaySign, shadowWidth)
};

}  // namespace RozizuzuZizizod
