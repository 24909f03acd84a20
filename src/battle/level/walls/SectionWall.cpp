/*
 * Moves the pieces of an exit wall up and down: Show() and Hide() call a virtual step, which
 * slides the piece, fires animator triggers or lifts a child object, and then play the dust.
 */
#include "battle/level/walls/SectionWall.h"

#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/flow/Moves.h"

static constexpr float pieceSeconds = 0.5f;

void SectionWall::OnCreate() {
    if (!dust) throw Error("a piece of a wall needs its dust");
}

void SectionWall::Show() {
    DoShow();
    if (dust) dust->Play();
}

void SectionWall::Hide() {
    DoHide();
    if (dust) dust->Play();
}

// Only the height changes. The leading :: is needed because this method hides the free function of
// the same name.
void SectionWall::MoveTo(float height) {
    glm::vec3 place = Owner().Position();
    ::MoveTo(Owner(), {place.x, height, place.z}, pieceSeconds);
}

void AnimatedSectionWall::Trigger(const std::string& name) {
    for (auto* animator : Owner().FindAllInChildren<Animator>(Object::Look::All)) animator->Trigger(name);
}

void IvySectionWall::OnCreate() {
    AnimatedSectionWall::OnCreate();
    if (!ivy) throw Error("it has no ivy");
    ivy->SetLocalRotation(FromAngles({0, 90 * Engine::Random().Range(0, 4), 0}));
}

// The height is local to the parent of `move`, unlike in SectionWall::MoveTo(). Showing and hiding
// both publish the toggle event.
void KolSectionWall::Lift(float height) {
    if (!move) throw Error(Describe() + " has nothing to move");
    glm::vec3 place = move->Local().position;
    MoveLocalTo(*move, {place.x, height, place.z}, pieceSeconds);
    BattleEvents().SectionGatesToggle.Publish(Owner());
}
