/*
 * Guides the player to a first move: Hint spawns arrows on the roads from the player's node, waits
 * three seconds, then shows the overlay and moves a hand over the reachable nodes. The start node
 * comes from RoadRenderer's allNodes, which must be filled before Hint runs. StopTutorial can come
 * during any wait, so the steps test their canvases again before using them.
 */
#include "minigame/map/Tutorial.h"

#include "engine/draw/Screen.h"
#include "engine/flow/Moves.h"
#include "minigame/map/RoadRenderer.h"
#include "minigame/toolkit/Tools.h"

namespace RozizuzuZizizod {

RoadNode* Tutorial::StartNode() {
    for (auto& node : RoadRenderer::Instance->allNodes)
        if (node->NodeSettings.BattleSide == BattleSide::Player) return node.Get();
    return nullptr;
}

Routine Tutorial::Hint() {
    SpawnWays();
    co_await Seconds(3);
    SetState(true);
    co_await SpawnHand();
}

void Tutorial::SpawnWays() {
    auto* start = StartNode();
    if (!start || !WorldCanvas) return;
    for (auto& next : start->NextNodes) {
        auto& way = PointAlongRoad(*WayOriginal, *WorldCanvas, *start, *next, 0.55f);
        SpawnedWays.push_back(&way);
        for (auto* arrow : way.Children())
            MoveLocalTo(*arrow, arrow->Local().position + glm::vec3(0, 0.2f, 0), 0.45f).Ease(Ease::InOutSine).Yoyo();
    }
}

Routine Tutorial::SpawnHand() {
    if (!OverlayCanvas || !StartNode()) co_return;
    // A copy, so the loop below doesn't depend on the node's own list across its waits.
    auto targets = StartNode()->NextNodes;
    // With a single target the hand is placed once and stays there, so no loop is needed.
    if (targets.size() == 1) co_return ShowHandAt(*targets[0]);
    while (OverlayCanvas) {
        for (auto& target : targets) {
            if (!OverlayCanvas) co_return;
            ShowHandAt(*target);
            co_await RealSeconds(2);
        }
        // Also gives control back when there are no targets; without it, the loop would then spin
        // forever within one frame.
        co_await NextFrame();
    }
}

void Tutorial::ShowHandAt(const RoadNode& node) {
    auto* hand = OverlayCanvas->Find<FadeGroup>();
    hand->opacity = 0;
    Run(Minigames::Tools::Fade(hand, 1, 0.2f));
    GoToPlace(node);
}

void Tutorial::GoToPlace(const RoadNode& node) {
    for (auto& hand : TutorialHands)
        if (hand) hand->SetPosition(ToUIPos(node.Owner().Position()));
}

glm::vec3 Tutorial::ToUIPos(glm::vec3 pos) const {
    return {Camera->ToScreen(pos) * Engine::Screen().Size(), 0};
}

void Tutorial::SetState(bool state) {
    if (OverlayCanvas) OverlayCanvas->SetActive(state);
}

void Tutorial::StopTutorial() {
    for (auto& object : {OverlayCanvas, WorldCanvas})
        if (object) object->Destroy();
    // The list is emptied before its arrows are destroyed, so a second call finds none left.
    for (auto& way : std::exchange(SpawnedWays, {}))
        if (way) way->Destroy();
}

}  // namespace RozizuzuZizizod
