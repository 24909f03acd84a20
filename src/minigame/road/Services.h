#pragma once

#include <utility>
#include <vector>

#include "engine/EngineLocal.h"
#include "engine/world/Ref.h"
#include "minigame/toolkit/Channels.h"

namespace RozizuzuZizizod {

class RoadNode;
class StickmansParty;

struct Constants {
    static constexpr float StickmanMoveCoeff = 0.5f;  ///< seconds that a squad needs per unit of distance
};

struct GameEvents {
    Channel<RoadNode&> OnAfterFight;  ///< published when a move has ended, with or without a fight
    Channel<RoadNode&> OnMoveEnd;     ///< published when the player's squad has reached a node, before it fights for it
    Channel<RoadNode&> OnMoveStart;
    Channel<bool> OnGameEnd;  ///< published with true if the player has won
};

/// The nodes in the order in which they were registered, each with the squad on it, or nullptr.
using RoadMap = std::vector<std::pair<Ref<RoadNode>, Ref<StickmansParty>>>;

struct GamePlay {
    bool InputBlocked = false;  ///< true while the player's squad moves or fights; it can't be sent to a node then
    RoadMap Map;
};

/// What the components of one run share. Every run begins with a new instance.
struct Services {
    RozizuzuZizizod::GameEvents GameEvents;
    RozizuzuZizizod::GamePlay GamePlay;
};

struct Runtime {
    static RozizuzuZizizod::Services& Services() { return EngineLocal<RozizuzuZizizod::Services>(); }
};

}  // namespace RozizuzuZizizod
