#pragma once

#include "minigame/map/LevelSettings.h"
#include "minigame/road/GameSettings.h"
#include "minigame/road/RunData.h"
#include "minigame/road/Services.h"

namespace RozizuzuZizizod {

enum class GameState { Process, Win, Loose };

/// Runs a level of the squad road: the player's squad goes from node to node and fights the squads there, until no boss
/// is left or the player's squad loses. It is the first component of its scene, so that it handles each event before
/// the squads do.
class GameService : public Component {
public:
    static inline RozizuzuZizizodRunData RunData;
    static inline Ref<GameService> Instance;

    std::shared_ptr<RozizuzuZizizod::GameSettings> GameSettings;
    Ref<RozizuzuZizizod::LevelSettings> LevelSettings;
    Ref<StickmansParty> Player;
    std::vector<Ref<StickmansParty>> Stickmans;  ///< all squads except for the player's
    GameState gameState = GameState::Process;

    /// Also registers the squad that stands on the node. Throws if the node is registered already.
    void RegisterNode(RoadNode&);
    void RegisterParty(StickmansParty&);
    void GoIntent(RoadNode& target);
    void SwapOnMap(RoadNode& nextNode);
    void CheckFullWin();

    void OnCreate() override;
    void OnStart() override;

    FIELDS(GameService, GameSettings, LevelSettings)

private:
    void OnMoveStart();
    void OnMoveEnd(RoadNode&);
    void OnAfterFight();
    void OnGameEnd(bool isWin);
    void End(GameState);
    void BeginStandAlone();
};

}  // namespace RozizuzuZizizod
