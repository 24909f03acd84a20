/*
 * Moves a squad from node to node and swaps the view that draws it. Go() turns both squads towards
 * each other and starts the walk; Arrive() then lines the views up for a fight or, on a free node,
 * ends the move at once. The end of a move comes back through OnAfterFight, whereupon the squad on
 * that node refreshes its look and number. Where a squad stands is not stored here but looked up
 * in the shared map.
 */
#include "minigame/road/StickmansParty.h"

#include "minigame/road/GameService.h"
#include "minigame/road/RoadNode.h"
#include "minigame/road/Rules.h"
#include "minigame/squad/PartyView.h"
#include "minigame/squad/SFXManager.h"
#include "minigame/toolkit/Tools.h"

namespace RozizuzuZizizod {

void StickmansParty::OnStart() {
    GameService::Instance->RegisterParty(*this);
    // The squad must be in the map by now, since RespawnView() dereferences Node().
    OnNextView(false);
    disposables += Runtime::Services().GameEvents.OnAfterFight.Subscribe([this](RoadNode& node) {
        // A beaten squad has no node, so it matches none and keeps quiet.
        if (&node == Node()) OnNextView(true);
    });
}

RoadNode* StickmansParty::Node() const {
    return MapHelper::FindNode(Runtime::Services().GamePlay.Map, this);
}

// ---- moving to another node

void StickmansParty::Go(RoadNode& node) {
    auto& [events, play] = Runtime::Services();
    if (play.InputBlocked) return;
    events.OnMoveStart.Publish(node);
    Ref<StickmansParty> enemy = MapHelper::FindParty(play.Map, node);
    glm::vec3 here = Owner().Position(), centre = node.Owner().Position();
    // A squad at x = -2 that goes to a node at x = 1 takes the left side and its enemy the right.
    // With equal x it takes the right.
    TakeSide(here.x < centre.x);
    if (enemy) enemy->TakeSide(!AmILeft);
    PartyView->UpdateSorting();
    PartyView->SetRun();
    // The time is reckoned to the centre even if the squad stops short of it for a fight: a
    // distance of 4 takes 2 seconds.
    Minigames::Tools::Move::To(*this, Owner(), enemy ? centre + Pivot(node) : centre,
                               glm::distance(here, centre) * Constants::StickmanMoveCoeff,
                               [this, node = Ref<RoadNode>(&node), enemy] { Arrive(*node, enemy.Get()); });
}

void StickmansParty::TakeSide(bool isLeft) {
    auto& settings = *GameService::Instance->GameSettings;
    AmILeft = isLeft;
    PivotSchema = isLeft ? settings.LeftSchema : settings.RightSchema;
    PartyView->SetHorDirection();
}

glm::vec3 StickmansParty::Pivot(const RoadNode& node) const {
    // The place lies on the side from which the squad comes. A shine with scale (1, 1, 1) has
    // length 1.73, which gives an offset of about 5.2.
    return Normalized(Owner().Position() - node.Owner().Position()) * 3.f *
           glm::length(node.CircleShine->Owner().Local().scale);
}

void StickmansParty::Arrive(RoadNode& node, StickmansParty* enemy) {
    auto& events = Runtime::Services().GameEvents;
    Owner().SetParent(&node.Owner());
    if (enemy) {
        // Just one of the two views gets a callback, so OnMoveEnd is published once.
        enemy->PartyView->OnFightPositions(node, {});
        PartyView->OnFightPositions(node, [&events, node = Ref<RoadNode>(&node)] { events.OnMoveEnd.Publish(*node); });
        return;
    }
    events.OnMoveEnd.Publish(node);
    events.OnAfterFight.Publish(node);
    // Handlers of OnAfterFight may replace the view, so the figures are moved after it.
    PartyView->OnIdlePositions({});
}

// ---- the squad's look

void StickmansParty::OnNextView(bool isRespawn) {
    // The view is replaced first, so that the count runs on the new label. With LastCount 5 and
    // Count 8 it goes from 5 to 8.
    RespawnView(isRespawn);
    if (PartyView) PartyView->ShowCountTo(LastCount);
    LastCount = StickmanPartyData.Count;
}

void StickmansParty::RespawnView(bool isRespawn) {
    auto& upgrades = LevelSettings::Instance->PlayUpgradeSequence;
    bool grows = IsPlayers() && !upgrades.empty();
    // With three upgrades, an index of 5 becomes 2, so the last look stays.
    if (grows) ViewIndex = std::min(ViewIndex, int(upgrades.size()) - 1);
    // An enemy's view is built once; -1 means that there is none yet.
    if (ViewIndex == LastViewIndex || (!IsPlayers() && LastViewIndex != -1)) return;
    LastViewIndex = ViewIndex;
    if (PartyView) PartyView->Owner().Destroy();
    PartyView = GameService::Instance->GameSettings->BasePartyView->Copy(&Owner()).Find<RozizuzuZizizod::PartyView>();
    PartyView->Init(*this, grows ? upgrades[std::size_t(ViewIndex)].Sequence : StickmanPartyData.ViewData, isRespawn);
    Owner().SetParent(&Node()->Owner());
    Owner().SetLocalPosition({0, 0, 0});
    if (!isRespawn) return;
    SFXManager::Instance->OneShoot(SFXType::LevelUp);
    Minigames::Tools::Haptic::HapSuccess();
}

}  // namespace RozizuzuZizizod
