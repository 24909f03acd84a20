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
    static constexpr float StickmanMoveCoeff = 0.5f;  ///< seconds for a unit of the way
};

struct GameEvents {
    Channel<RoadNode&> OnAfterFight;  ///< the move is over, with or without a fight
    Channel<RoadNode&> OnMoveEnd;     ///< the squad is there, and ready to fight
    Channel<RoadNode&> OnMoveStart;
    Channel<bool> OnGameEnd;  ///< true: won
};

/// Each node, in the order in which they started, with the squad that holds it or none.
using RoadMap = std::vector<std::pair<Ref<RoadNode>, Ref<StickmansParty>>>;

struct GamePlay {
    bool InputBlocked = false;  ///< one move at a time
    RoadMap Map;
};

/// What the parts of one run share. Every run begins with new ones.
struct Services {
    RozizuzuZizizod::GameEvents GameEvents;
    RozizuzuZizizod::GamePlay GamePlay;
};

struct Runtime {
    static RozizuzuZizizod::Services& Services() { return EngineLocal<RozizuzuZizizod::Services>(); }
};

}  // namespace RozizuzuZizizod
