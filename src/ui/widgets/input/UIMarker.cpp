/*
 * Lists a marker with the tutorial service, if there is one, from its creation to its destruction,
 * and works out where it lies on the screen.
 */
#include "ui/widgets/input/UIMarker.h"

#include "tutorial/TutorialService.h"
#include "ui/widgets/layouts/CanvasPositioningExt.h"

void UIMarker::OnCreate() {
    service = TutorialService::Find();
    if (service) service->UiMarkers.emplace_back(this);
}

void UIMarker::OnDestroy() {
    // Also sweeps out entries whose marker is already gone.
    if (service) std::erase_if(service->UiMarkers, [this](auto& one) { return !one || one == this; });
}

Rect UIMarker::GetRect() const {
    auto* shape = RectTransform();
    return shape ? CanvasPositioningExt::GetRect(*shape) : Rect();
}

glm::vec2 UIMarker::Middle() const {
    return GetRect().Centre() * Engine::Screen().Size();
}
