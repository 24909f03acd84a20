/*
 * Swings two door leaves and, once the hero has gone through, fades from one look to the other
 * after closing. The collider reports his exit, which sets `wasTriggered`; the next SetOpen(false)
 * then ends in SwapLooks().
 */
#include "battle/level/walls/DoorSectionWall.h"

#include "core/time/Scheduler.h"
#include "engine/base/Error.h"
#include "engine/draw/arena/BoxView.h"
#include "engine/draw/arena/IconView.h"
#include "engine/flow/Moves.h"

static void SetLookOpacity(Object& look, float opacity) {
    for (auto* box : look.FindAllInChildren<BoxView>(Object::Look::All)) box->opacity = opacity;
    for (auto* picture : look.FindAllInChildren<IconView>(Object::Look::All)) picture->colour.a = opacity;
}

static Tween FadeLook(Object& look, float from, float to) {
    // Applied at once, so that the look doesn't show its former opacity before the tween begins.
    SetLookOpacity(look, from);
    return TweenBetween(look, from, to, 0.2f, [&look](float opacity) { SetLookOpacity(look, opacity); });
}

void DoorSectionWall::OnStart() {
    Watch(Owner().Find<BoxCollider>());
    if (!leftDoor || !rightDoor || !view || !viewOnDenyEnter) throw Error("a door needs two leaves and two looks");
}

void DoorSectionWall::DoAfterWalkThroughWalls() {
    // Set before the base is called, so that it already holds if the door is closed from there.
    wasTriggered = true;
    SectionGate::DoAfterWalkThroughWalls();
}

Tween DoorSectionWall::Swing(float degrees) {
    TurnLocalTo(*leftDoor, FromAngles({0, -degrees, 0}), 0.5f);
    // Both leaves take 0.5 seconds, so the end of this tween stands for both.
    return TurnLocalTo(*rightDoor, FromAngles({0, degrees, 0}), 0.5f);
}

void DoorSectionWall::SetOpen(bool open) {
    // The way is free or blocked at once, not only when the leaves have stopped.
    if (auto* collider = Owner().Find<BoxCollider>()) collider->SetTrigger(open);
    if (!leftDoor || !rightDoor || !view || !viewOnDenyEnter) return;  // incomplete, as OnStart() has reported
    if (open && wasTriggered) {
        view->SetActive(true);
        SetLookOpacity(*view, 1);
    }
    Swing(open ? 90 : 0).BoundTo(*this).OnComplete([this, open] {
        if (!open && wasTriggered) SwapLooks();
    });
}

void DoorSectionWall::SwapLooks() {
    FadeLook(*view, 1, 0);
    constexpr double inTheNextFrame = 0.1;  // in milliseconds; shorter than a frame
    disposables += Scheduler::AfterRealtime(inTheNextFrame, [this] {
        viewOnDenyEnter->SetActive(true);
        // The old look stays active until the new one is opaque, so the doorway is never empty.
        FadeLook(*viewOnDenyEnter, 0, 1).BoundTo(*this).OnComplete([this] { view->SetActive(false); });
    });
}
