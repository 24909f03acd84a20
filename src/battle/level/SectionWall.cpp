/*
 * Opens and closes the exit of a section. The wall's single collider decides whether anyone can
 * pass, while the visible pieces only sink or rise to match. While it is open, the collider is a
 * trigger, and leaving it on the far side reports that the hero has gone through.
 */
#include "battle/level/SectionWall.h"

#include "battle/actors/Player.h"
#include "engine/flow/Moves.h"
#include "engine/physics/Collider.h"

void SectionWall::MoveTo(float height) {
    glm::vec3 place = Owner().Position();
    ::MoveTo(Owner(), {place.x, height, place.z}, 0.5f);
}

void SimpleOneColliderSectionWallWithChildren::DoAllowEnter() {
    Owner().Find<BoxCollider>()->SetTrigger(true);
    for (auto* piece : Owner().FindAllInChildren<SectionWall>()) piece->Hide();
}

void SimpleOneColliderSectionWallWithChildren::DoDenyEnter() {
    Owner().Find<BoxCollider>()->SetTrigger(false);
    for (auto* piece : Owner().FindAllInChildren<SectionWall>()) piece->Show();
}

void SimpleOneColliderSectionWallWithChildren::OnTriggerExit(Object& other) {
    // Larger z is onward. A hero who enters the gap and steps back leaves the trigger too, but at
    // a smaller z, and raises nothing.
    bool goesOn = other.Position().z > Owner().Position().z;
    if (goesOn && other.Find<Player>()) AfterWalkThroughWalls.Raise();
}
