/*
 * Lays out, animates and removes the figures of a squad together with its number. Init() has to
 * run first, because the other methods rely on the figures, the label and the party it sets. For a
 * fight the figures take their places, ShowFight() plays a result that is already decided, and
 * after a fixed time the winner returns to rest and publishes OnAfterFight while the loser's view
 * is destroyed. Attack events from the first figure make the enemy's figures show damage, which
 * changes no count.
 */
#include "minigame/squad/PartyView.h"

#include "minigame/road/GameService.h"
#include "minigame/road/RoadNode.h"
#include "minigame/road/StickmansParty.h"
#include "minigame/squad/OneSoliderView.h"
#include "minigame/toolkit/SchedulerPoor.h"
#include "minigame/toolkit/Tools.h"

namespace RozizuzuZizizod {

using Minigames::Tools::Move;

constexpr float stepSeconds = 0.2f, approachSeconds = 0.1f, fightSeconds = 1.6f;

void PartyView::Init(StickmansParty& party, std::vector<SoliderViewData> viewData, bool isRespawn) {
    auto& game = *GameService::Instance;
    Party = &party;
    lastViewData = std::move(viewData);
    CountLabel = Owner().FindInChildren<LabelView>();
    CountLabel->colour = party.StickmanPartyData.IsBoss ? game.GameSettings->Palette.BossHPColor : Colour();
    // The order matters: spawning reads Party and lastViewData, and the two calls after it need a
    // first figure.
    SpawnSoliders(isRespawn);
    UpdateSorting();
    RepositionCountLabel();
    disposables += Runtime::Services().GameEvents.OnGameEnd.Subscribe([this](bool isWin) {
        if (isWin && Party->IsPlayers()) SetWin();
    });
    // A view created after the win may have missed OnGameEnd, so the state is also checked here.
    game.gameState == GameState::Win ? SetWin() : SetIdle();
}

const PivotSchema& PartyView::GetSchema(std::size_t solidersCount) {
    // The schema for one figure is at index 0. For an empty squad the unsigned index wraps round
    // and at() throws.
    return GameService::Instance->GameSettings->PivotData.Schemas.at(solidersCount - 1);
}

void PartyView::SpawnSoliders(bool isRespawn) {
    auto& places = GetSchema(lastViewData.size()).Schema;
    for (auto& [skin, name] : lastViewData) {
        auto* original = GameService::Instance->GameSettings->SoliderView(name);
        auto* soldier = original ? original->Copy(content.Get()).Find<OneSoliderView>() : nullptr;
        if (!soldier) throw Error("there is no figure \"" + name + "\"");
        // The figure is added after this call, so the present size is its own index. A schema with
        // too few places makes at() throw.
        soldier->Init(places.at(soldiers.size()), skin, Party->StickmanPartyData.BattleSide, isRespawn);
        soldiers.push_back(soldier);
    }
}

void PartyView::UpdateSorting() {
    // One figure reports for the whole squad; otherwise three figures would cause three rounds of
    // damage effects for one attack.
    soldiers.front()->ReportAttack = [this] { OnAttack(); };
    // A squad of four on the right gets 1 to 4 and one on the left 11 to 14. The ranges stay apart
    // as long as the right squad has at most ten figures.
    int order = Party->AmILeft ? 11 : 1;
    for (auto& soldier : soldiers) soldier->SetOrder(order++);
}

void PartyView::RepositionCountLabel() {
    glm::vec3 own = soldiers.front()->overrideHPLabelPosition;
    if (own != glm::vec3(0)) CountLabel->Owner().SetLocalPosition(own);
    // Arrange() later uses this as the label's offset from a node's centre, so it must be read
    // before the label is moved.
    startCountLabelPosition = CountLabel->Owner().Local().position;
}

void PartyView::ShowCountTo(int previousCount) {
    // Two counts running at once would both write to the label.
    CountRoutines.Dispose();
    CountLabel->Owner().SetLocalScale(glm::vec3(1));  // an interrupted Punch() would leave the label enlarged
    auto write = [this](int count) { CountLabel->text = std::to_string(count); };
    CountRoutines += Run(Minigames::Tools::CountTo(previousCount, Party->StickmanPartyData.Count, write, 0.3f));
    CountRoutines += Run(Minigames::Tools::Scale::Punch(&CountLabel->Owner(), glm::vec3(0.3f), 0.4f));
}

// ---- all figures at once

void PartyView::SetHorDirection(std::optional<bool> lookLeft) {
    // The flag is inverted because the figure's own method mirrors on true. The squad on the left
    // passes true and so looks right, towards its opponent.
    for (auto& soldier : soldiers) soldier->SetHorDirection(lookLeft ? !*lookLeft : Party->AmILeft);
}
void PartyView::SetIdle() {
    for (auto& soldier : soldiers) soldier->SetIdle();
}
void PartyView::SetRun() {
    for (auto& soldier : soldiers) soldier->SetRun();
}
void PartyView::SetAttack() {
    for (auto& soldier : soldiers) soldier->SetAttack();
}
void PartyView::SetWin() {
    for (auto& soldier : soldiers) soldier->SetWin();
}
void PartyView::ShowGetDamage() {
    for (auto& soldier : soldiers) soldier->ShowGetDamage();
}

// ---- moving the figures

void PartyView::SoliderGO(std::size_t index, glm::vec3 targetPosition, Callback callback) {
    Move::To(*this, soldiers[index]->Owner(), targetPosition, stepSeconds, std::move(callback));
}

void PartyView::Arrange(const RoadNode& node, const PivotSchema& schema, glm::vec3 labelShift, Callback callback) {
    glm::vec3 centre = node.Owner().Position();
    // The exchange gives the callback to the first figure and leaves an empty one for the rest, so
    // it comes once. With the centre at (2, 1), a place of (0.5, 0) becomes (2.5, 1).
    for (std::size_t i = 0; i < soldiers.size(); ++i)
        SoliderGO(i, centre + glm::vec3(schema.Schema.at(i), 0), std::exchange(callback, {}));
    Move::To(*this, CountLabel->Owner(), centre + startCountLabelPosition + labelShift, stepSeconds);
}

void PartyView::OnFightPositions(RoadNode& node, Callback callback) {
    glm::vec3 aside = Party->AmILeft ? glm::vec3(-0.14f, 0.02f, 0) : glm::vec3(0.14f, 0.12f, 0);
    Arrange(node, Party->PivotSchema, aside, std::move(callback));
}

void PartyView::OnIdlePositions(Callback callback) {
    SetIdle();
    SetHorDirection(true);
    // Needs a squad that is still in the map, as Node() is dereferenced.
    Arrange(*Party->Node(), GetSchema(lastViewData.size()), {0, 0, 0}, std::move(callback));
}

// ---- fighting

void PartyView::ShowFight(bool amIWin, RoadNode& node) {
    SetHorDirection();
    Move::To(*this, Owner(), node.Owner().Position() + Party->Pivot(node), approachSeconds, [this, amIWin] {
        SetAttack();
        // The timer starts after the approach, so a result shows after about 0.1 + 1.6 seconds.
        // The winner reports later still, when its first figure is back in place.
        disposables += SchedulerPoor::Instance().AfterGameTime(
            fightSeconds, [this, amIWin] { amIWin ? OnIdlePositions([this] { ReportEndFight(); }) : ShowDie(); });
    });
}

void PartyView::OnAttack() {
    // The enemy's view may already be gone when a late attack event arrives.
    if (Party->myEnemy && Party->myEnemy->PartyView) Party->myEnemy->PartyView->ShowGetDamage();
}

void PartyView::ShowDie() {
    // Uses Puff() and not the delayed PlaySpawnFX(), since the figures are destroyed right
    // afterwards. The clouds belong to the effects manager and outlast them.
    for (auto& soldier : soldiers) soldier->Puff();
    Owner().Destroy();
}

void PartyView::ReportEndFight() {
    if (auto* node = Party->Node()) Runtime::Services().GameEvents.OnAfterFight.Publish(*node);
}

}  // namespace RozizuzuZizizod
