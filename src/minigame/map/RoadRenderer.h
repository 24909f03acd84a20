#pragma once

#include <optional>

#include "engine/draw/arena/LineView.h"
#include "minigame/road/RoadNode.h"
#include "minigame/toolkit/PrimitivePool.h"

namespace RozizuzuZizizod {

/// A copy of an arrow that points along its own y: so far from one node, towards another.
Object& PointAlongRoad(const Template& arrow, Object& parent, const RoadNode& from, const RoadNode& to, float distance);

/// Draws the roads between the nodes below it.
class RoadRenderer : public Component {
public:
    using Ways = std::vector<std::pair<Ref<RoadNode>, Ref<RoadNode>>>;

    static inline Ref<RoadRenderer> Instance;
    std::vector<Ref<RoadNode>> allNodes;

    /// A road that leads both ways is among them once.
    static Ways GetAllWays(const std::vector<Ref<RoadNode>>& allNodes);
    void DrawRoads(const Ways&);
    void DrawOneRoad(glm::vec3 start, glm::vec3 end, bool isShadow, int index);

    void OnCreate() override;
    void OnStart() override;

private:
    std::shared_ptr<Template> LROriginal;
    std::shared_ptr<Template> oneWaySign;  // halfway along a road that has no way back
    float shadowWidth = 0.3f;
    std::optional<Minigames::Tools::PrimitivePool<LineView>> lrPool;

public:
    FIELDS(RoadRenderer, LROriginal, oneWaySign, shadowWidth)
};

}  // namespace RozizuzuZizizod
