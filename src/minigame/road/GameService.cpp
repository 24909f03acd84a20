/*
 * Keeps the state of a run and drives it through events. A pressed node reaches GoIntent, which
 * sends the squad off; OnMoveEnd settles the fight and updates the map, and OnAfterFight looks for
 * remaining bosses. Either outcome passes through End, which publishes the result, and the
 * surrounding game hears of it after a delay. Nodes and squads must register before they can take
 * part.
 */
#include "minigame/road/GameService.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/system/Device.h"
#include "engine/system/GameInfo.h"
#include "minigame/road/RoadNode.h"
#include "minigame/road/Rules.h"
#include "minigame/road/StickmansParty.h"
#include "minigame/squad/SFXManager.h"
#include "minigame/toolkit/SchedulerPoor.h"
#include "minigame/toolkit/Tools.h"

namespace RozizuzuZizizod {

void GameService::OnCreate() {
    if (EqualsIgnoringCase(Engine::Game().name, GameSettings->StandAloneIdentifier)) BeginStandAlone();
    Instance = this;
    // Clears the events and the map of an earlier run. This must come before nodes register and
    // before OnStart subscribes, or their entries would be lost.
    Runtime::Services() = {};
    LevelSettings->Init();
}

void GameService::BeginStandAlone() {
    Engine::Device().frameRate = 60;
    RunData = {.MediaSettings = {.IsSFXOn = true, .IsHapticOn = true}};
    if (GameSettings->DebugUI) GameSettings->DebugUI->Copy(&Owner());
}

void GameService::OnStart() {
    auto& events = Runtime::Services().GameEvents;
    disposables += events.OnMoveEnd.Subscribe([this](RoadNode& node) { OnMoveEnd(node); });
    disposables += events.OnMoveStart.Subscribe([this](RoadNode&) { OnMoveStart(); });
    disposables += events.OnAfterFight.Subscribe([this](RoadNode&) { OnAfterFight(); });
    disposables += events.OnGameEnd.Subscribe([this](bool isWin) { OnGameEnd(isWin); });
    SFXManager::Instance->StartTheme();
}

void GameService::RegisterNode(RoadNode& node) {
    auto& map = Runtime::Services().GamePlay.Map;
    if (std::ranges::any_of(map, [&](auto& place) { return place.first == &node; }))
        throw Error(node.Describe() + " is on the map already");
    // The squad is looked up here, so the node must have created it already; otherwise the place
    // is entered as empty.
    map.emplace_back(&node, node.Owner().FindInChildren<StickmansParty>());
}

void GameService::RegisterParty(StickmansParty& party) {
    if (party.IsPlayers())
        Player = &party;
    else
        Stickmans.push_back(&party);
}

// ---- a move of the player's squad

void GameService::GoIntent(RoadNode& target) {
    if (gameState != GameState::Process) return;
    if (NavigationHelper::CanIGoHere(Player.Get(), target, Runtime::Services().GamePlay.Map)) Player->Go(target);
}

void GameService::OnMoveStart() {
    // Stays set until OnAfterFight, so that event has to follow each move, even one to an empty
    // node.
    Runtime::Services().GamePlay.InputBlocked = true;
}

void GameService::OnMoveEnd(RoadNode& node) {
    // An empty node counts as a won fight, so the squad simply moves in.
    if (FightHelper::DoFight(*Player, MapHelper::FindParty(Runtime::Services().GamePlay.Map, node)))
        SwapOnMap(node);
    else
        End(GameState::Loose);
}

void GameService::SwapOnMap(RoadNode& nextNode) {
    for (auto& [node, holder] : Runtime::Services().GamePlay.Map) {
        // The old place is cleared before the new one is filled; the other way round, a squad
        // whose target is its own node would vanish from the map. Filling the new place also
        // overwrites a beaten squad there, which is how CheckFullWin stops seeing a beaten boss.
        if (holder == Player) holder = nullptr;
        if (node == &nextNode) holder = Player;
    }
}

void GameService::OnAfterFight() {
    CheckFullWin();
    Runtime::Services().GamePlay.InputBlocked = false;
}

// ---- the end of the run

void GameService::CheckFullWin() {
    // A map without a boss passes this loop at once, so the first OnAfterFight wins the run. After
    // a defeat, End ignores the call.
    for (auto& [node, holder] : Runtime::Services().GamePlay.Map)
        if (holder && !holder->IsPlayers() && holder->StickmanPartyData.IsBoss) return;
    End(GameState::Win);
}

/// Ends the run only once: the surrounding game counts an attempt and gives a reward each time that it is told.
void GameService::End(GameState end) {
    if (gameState != GameState::Process) return;
    gameState = end;
    Runtime::Services().GameEvents.OnGameEnd.Publish(end == GameState::Win);
}

void GameService::OnGameEnd(bool isWin) {
    if (isWin) {
        SFXManager::Instance->OneShoot(SFXType::Win);
        Minigames::Tools::Haptic::HapHard();
    }
    disposables += SchedulerPoor::Instance().AfterGameTime(1, [isWin] {
        // OnComplete is read when the delay is over, and copied, so the function stays alive even
        // if RunData is replaced while it runs.
        if (auto tell = RunData.Events.OnComplete) tell(isWin);
    });
}

}  // namespace RozizuzuZizizod
