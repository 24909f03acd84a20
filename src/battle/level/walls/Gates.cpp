/*
 * Opens and closes the exits between sections and notices when the hero has gone through. Toggle()
 * has the subclass switch its colliders, then raises `toggled` for the visible parts. An open
 * collider is a trigger, and Watch() listens for the hero leaving it.
 */
#include "battle/level/walls/Gates.h"

#include "battle/actors/hero/IsActivePlayer.h"
#include "battle/level/map/CollisionEvents.h"
#include "battle/level/walls/SectionWall.h"
#include "engine/base/Error.h"

void SectionGate::Toggle(bool open) {
    // Comes before the signal, so that listeners find the exit already switched.
    SetOpen(open);
    toggled.Raise(open);
}

void SectionGate::Watch(Collider* collider) {
    if (!collider) throw Error("an exit needs a collider");
    auto& relay = collider->Owner().Add<CollisionEvents>();
    disposables += relay.triggerExit.Subscribe([this, &relay](Object& other) {
        // Leaving on the near side doesn't count: with the collider at z = 10, a hero at 10.6 has
        // gone on, one at 9.4 has turned back.
        bool goesOn = other.Position().z > relay.Owner().Position().z;
        if (goesOn && IsActivePlayer(other)) DoAfterWalkThroughWalls();
    });
}

void SimpleOneColliderSectionWall::Init(BoxCollider& box, const std::vector<SectionWall*>& pieces) {
    collider = &box;
    view.assign(pieces.begin(), pieces.end());
    Watch(&box);
}

void SimpleOneColliderSectionWall::SwitchPieces(bool open) {
    if (collider) collider->SetTrigger(open);
    for (auto& piece : view)
        if (piece && piece->IsWorking()) open ? piece->Hide() : piece->Show();
}

/// When the exit closes, its collider moves back a little, so that it doesn't overlap the
/// hero who has just walked through.
void SimpleOneColliderSectionWall::SetOpen(bool open) {
    SwitchPieces(open);
    if (!open) collider->SetCentre(collider->Centre() - glm::vec3(0, 0, 0.5f));
}

void SimpleOneColliderSectionWallWithChildren::OnStart() {
    auto* box = Owner().Find<BoxCollider>();
    if (!box) throw Error("an exit needs a collider");
    // No pieces yet, since SetOpen() fills the list.
    Init(*box, {});
}

/// Looks for the pieces each time, because SectionTemplateScaler may have replaced them after the start.
void SimpleOneColliderSectionWallWithChildren::SetOpen(bool open) {
    auto pieces = Owner().FindAllInChildren<SectionWall>(Object::Look::All);
    view.assign(pieces.begin(), pieces.end());
    // Calls SwitchPieces() and not the base's SetOpen(), so this collider stays where it is on
    // closing.
    SwitchPieces(open);
}

void CustomSectionWall::OnCreate() {
    if (!enter) throw Error("an exit needs a collider");
    // Only the far end is watched, so the hero has the whole length behind him when it reports.
    // Watch() throws if `exit` is null.
    Watch(exit.Get());
}

void CustomSectionWall::SetOpen(bool open) {
    for (auto& end : {enter, exit})
        if (end) end->SetTrigger(open);
}
