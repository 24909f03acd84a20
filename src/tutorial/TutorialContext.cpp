/*
 * Enters itself in the service's list for as long as it exists, and tells whether its canvas is on
 * top by comparing the working root canvases of the loaded scenes.
 */
#include "tutorial/TutorialContext.h"

#include "engine/Engine.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Scenes.h"
#include "tutorial/TutorialService.h"
#include "ui/widgets/input/IgnoreCanvasPointer.h"

void TutorialContext::OnCreate() {
    service = TutorialService::Find();
    if (service) service->TutorialContexts.emplace_back(this);
}

void TutorialContext::OnDestroy() {
    // Also clears out entries whose context is already gone.
    if (service) std::erase_if(service->TutorialContexts, [this](auto& one) { return !one || one == this; });
}

bool TutorialContext::CanShowNow() const {
    const Canvas* top = nullptr;
    for (auto& scene : Engine::Scenes().All())
        for (auto* root : scene->Roots())
            for (auto* canvas : root->FindAllInChildren<Canvas>()) {
                if (!canvas->IsWorking() || !canvas->IsRoot() || canvas->Owner().Find<IgnoreCanvasPointer>()) continue;
                // Among canvases of equal order, the one visited last wins.
                if (!top || canvas->order >= top->order) top = canvas;
            }
    return top && top == Owner().FindInParents<Canvas>();
}
