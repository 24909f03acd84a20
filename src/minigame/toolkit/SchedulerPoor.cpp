/*
 * Runs delayed callbacks as routines of one component, created on demand under an active "Tools"
 * object if there is one.
 */
#include "minigame/toolkit/SchedulerPoor.h"

#include "engine/Engine.h"
#include "engine/world/Scenes.h"

namespace RozizuzuZizizod {

static Object* FindTools() {
    for (auto& scene : Engine::Scenes().All())
        for (auto* root : scene->Roots())
            if (auto* tools = root->name == "Tools" ? root : root->FindDeep("Tools"); tools && tools->IsActive())
                return tools;
    return nullptr;
}

SchedulerPoor& SchedulerPoor::Instance() {
    // The reference is empty again once its object is destroyed, so the next call makes a new
    // scheduler.
    if (!instance) instance = &Object::Make("[Scheduler]", FindTools()).Add<SchedulerPoor>();
    return *instance;
}

Unsubcriber SchedulerPoor::AfterGameTime(float delay, std::function<void()> callback) {
    // The values are passed as parameters because a coroutine keeps those in its frame; captures
    // would die with the temporary lambda.
    return Run([](float delay, std::function<void()> callback) -> Routine {
        co_await RealSeconds(delay);
        if (callback) callback();
    }(delay, std::move(callback)));
}

}  // namespace RozizuzuZizizod
