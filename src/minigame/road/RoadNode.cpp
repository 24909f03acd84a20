/*
 * Sets up a place on the map: it builds the node's squad, registers both with GameService and
 * colours the rings. A press is passed on as a wish to move, and each finished fight updates the
 * ring.
 */
#include "minigame/road/RoadNode.h"

#include <algorithm>

#include "minigame/map/Tutorial.h"
#include "minigame/road/GameService.h"
#include "minigame/road/Rules.h"
#include "minigame/road/StickmansParty.h"

namespace RozizuzuZizizod {

void RoadNode::OnStart() {
    auto& squad = Object::Make("StickmansParty", &Owner());
    // The squad is inactive while it is built, so its data is in place before it is activated.
    squad.SetActive(false);
    squad.Add<StickmansParty>().StickmanPartyData = NodeSettings;
    squad.SetActive(true);
    // Needs the squad among the node's children, and must precede CheckShine, which would
    // otherwise find no holder and choose the player's colour.
    GameService::Instance->RegisterNode(*this);
    CheckBaseColor();
    CheckShine();
    disposables += Runtime::Services().GameEvents.OnAfterFight.Subscribe([this](RoadNode&) { CheckShine(); });
}

bool RoadNode::LeadsTo(const RoadNode& other) const {
    return std::ranges::count(NextNodes, &other, &Ref<RoadNode>::Get) > 0;
}

void RoadNode::HandleClick() {
    auto& game = *GameService::Instance;
    game.GoIntent(*this);
    // A press on a node that can't be reached leaves the tutorial running.
    if (Tutorial::Instance && NavigationHelper::CanIGoHere(game.Player.Get(), *this, Runtime::Services().GamePlay.Map))
        Tutorial::Instance->StopTutorial();
}

void RoadNode::CheckShine() {
    auto* holder = MapHelper::FindParty(Runtime::Services().GamePlay.Map, *this);
    auto& preset = LevelSettings::Instance->LevelPreset;
    CircleShine->colour = !holder || holder->IsPlayers() ? preset.PlayerCircle : preset.EnemyCircle;
}

void RoadNode::CheckBaseColor() {
    CircleBase->colour = LevelSettings::Instance->LevelPreset.RoadColor;
}

}  // namespace RozizuzuZizizod
