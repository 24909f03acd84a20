/*
 * Turns the movement of an object into steps. The generator raises a signal once the object is far
 * enough from its last step, and the renderer and the sound listen to it while they are enabled.
 */
#include "battle/actors/enemies/FootSteps.h"

#include "battle/actors/enemies/Enemy.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"

void FootStepsGenerator::OnFrame() {
    auto place = Owner().World();
    auto way = place.position - lastEmit;
    // Squared lengths are compared, which saves a root. However far the object moved, a frame
    // raises one step at most.
    if (glm::dot(way, way) <= delta * delta) return;
    OnStep.Raise(place.position + place.rotation * glm::vec3(gap * dir, 0, 0), ToAngles(place.rotation).y);
    lastEmit = place.position;
    dir = -dir;
}

void FootStepsRenderer::OnEnable() {
    steps += generator->OnStep.Subscribe([this](glm::vec3 at, float angle) {
        system->Owner().SetPosition(at);
        system->Emit(1);
        system->particles.back().turn = angle;
    });
}

void FootStepsSound::OnStart() {
    if (auto* enemy = Owner().Find<Enemy>()) baseName = enemy->BaseName;
}

void FootStepsSound::OnEnable() {
    if (auto* generator = Owner().Find<FootStepsGenerator>())
        steps += generator->OnStep.Subscribe([this](glm::vec3, float) { HandleStep(); });
}

void FootStepsSound::HandleStep() {
    // With `skip` = 1, the first step brings the counter to 1 and is silent; the second brings it
    // to 2 and sounds.
    if (++counter <= skip) return;
    counter = 0;
    Runtime::EventService().Battle.Step.Publish({baseName, Owner()});
}
