/*
 * Copies the particle template set for an effect, plays it at a world position and removes the
 * copy after its duration.
 */
#include "minigame/squad/VFXManager.h"

#include <algorithm>

#include "engine/draw/particles/ParticleView.h"
#include "minigame/toolkit/SchedulerPoor.h"

namespace RozizuzuZizizod {

void VFXManager::OneShoot(VFXes fx, glm::vec3 position) {
    auto data = std::ranges::find(FXes, fx, &FXData::Fx);
    if (data == FXes.end() || !data->Particles) return;
    Ref<Object> effect = &data->Particles->Copy(&Owner());
    effect->SetLocalScale(glm::vec3(0.4f));
    effect->SetPosition(position);
    auto* particles = effect->Find<ParticleView>();
    if (particles) particles->Play();
    // A copy without particles gets a delay of 0. It may also vanish earlier with its parent,
    // hence the check.
    SchedulerPoor::Instance().AfterGameTime(particles ? particles->duration : 0, [effect] {
        if (effect) effect->Destroy();
    });
}

}  // namespace RozizuzuZizizod
