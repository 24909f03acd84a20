#include "battle/level/walls/SectionWall.h"

#include "battle/actors/hero/Player.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/flow/Moves.h"
#include "engine/physics/Collider.h"

void SectionWall::MoveTo(float height) {
    glm::vec3 place = Owner().Position();
    ::MoveTo(Owner(), {place.x, height, place.z}, 0.5f);
    dust->Play();
}

void SimpleOneColliderSectionWallWithChildren::Open(bool open) {
    Owner().Find<BoxCollider>()->SetTrigger(open);
    for (auto* piece : Owner().FindAllInChildren<SectionWall>()) open ? piece->Hide() : piece->Show();
    Runtime::EventService().Battle.SectionGatesToggle.Publish(Owner());
}

void SimpleOneColliderSectionWallWithChildren::OnTriggerExit(Object& other) {
    bool goesOn = other.Position().z > Owner().Position().z;
    if (goesOn && other.Find<Player>()) AfterWalkThroughWalls.Raise();
}
