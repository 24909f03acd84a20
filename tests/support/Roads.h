#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Scenes.h"
#include "minigame/map/RoadRenderer.h"
#include "minigame/map/Tutorial.h"
#include "minigame/road/GameService.h"
#include "minigame/road/StickmansParty.h"

/// Finds all possible ways to play the open squad road.
class RoadSolver {
public:
    using RoadNode = RozizuzuZizizod::RoadNode;
    using Way = std::vector<std::string>;  ///< the nodes to tap, in this order

    RoadSolver() {
        auto* start = RozizuzuZizizod::Tutorial::StartNode();
        Try({start, {start}}, start->NodeSettings.Count, {});
    }

    Way win, loss;         ///< the first way to win, and the first way to lose
    int deadEnds = 0;      ///< number of situations in which the squad can't reach an enemy
    int hopelessWins = 0;  ///< number of fights that the squad can win, although it can't win the whole road afterwards

private:
    // The node where the squad stands, and the nodes that it has visited.
    using State = std::pair<RoadNode*, std::set<RoadNode*>>;

    /// The enemies that the squad can reach through empty nodes. For each, there is the way to it.
    static std::vector<std::pair<RoadNode*, Way>> Fronts(const State& state) {
        std::vector<std::pair<RoadNode*, Way>> reached{{state.first, {}}};
        for (std::size_t i = 0; i < reached.size(); ++i) {
            auto [node, way] = reached[i];
            if (!state.second.contains(node)) continue;
            for (auto& next : node->GetNextNodes()) {
                if (std::ranges::count(reached, next.Get(), &std::pair<RoadNode*, Way>::first)) continue;
                reached.emplace_back(next.Get(), way).second.push_back(next->Owner().name);
            }
        }
        std::erase_if(reached, [&](auto& one) { return state.second.contains(one.first); });
        return reached;
    }

    bool Try(const State& state, int count, const Way& sofar) {
        auto isBossLeft = [&](auto& node) { return node->NodeSettings.IsBoss && !state.second.contains(node.Get()); };
        if (std::ranges::none_of(RozizuzuZizizod::RoadRenderer::Instance->allNodes, isBossLeft)) {
            if (win.empty()) win = sofar;
            return true;
        }
        auto fronts = Fronts(state);
        deadEnds += fronts.empty();
        bool canWin = false;
        for (auto [enemy, way] : fronts) {
            way.insert(way.begin(), sofar.begin(), sofar.end());
            State after{enemy, state.second};
            after.second.insert(enemy);
            if (count <= enemy->NodeSettings.Count) {
                if (loss.empty() || way.size() < loss.size()) loss = way;
            } else if (Try(after, count + enemy->NodeSettings.Count, way)) {
                canWin = true;
            } else {
                ++hopelessWins;
            }
        }
        return canWin;
    }
};

inline RozizuzuZizizod::RoadNode& NodeCalled(std::string_view name) {
    return *RozizuzuZizizod::RoadRenderer::Instance->Owner().FindChild(name)->Find<RozizuzuZizizod::RoadNode>();
}

/// The line of a script that taps on this node.
inline std::string TapOnNode(std::string_view name) {
    glm::vec2 place = ArenaView::Current()->ToScreen(NodeCalled(name).Owner().Position());
    return fmt::format("tap {:.4f},{:.4f}\n", place.x, place.y);
}

/// Whether the squad is walking or fighting.
inline bool IsSquadBusy() {
    using namespace RozizuzuZizizod;
    return GameService::Instance->gameState == GameState::Process &&
           RozizuzuZizizod::Runtime::Services().GamePlay.InputBlocked;
}
