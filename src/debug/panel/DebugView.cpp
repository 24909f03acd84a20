/*
 * Creates the lasting debug panel, passes open and close notices to its pages and renews their
 * subscriptions after a reset. `Close` only publishes an event, to which the panel's controller
 * reacts. Pages subscribe through `Listen`, and `ListenAgain` makes them repeat that subscription.
 */
#include "debug/panel/DebugView.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/EngineLocal.h"
#include "engine/world/Scenes.h"
#include "settings/catalogue/ConstantGameSettings.h"

namespace {
struct WasReset : Signal<> {};
}  // namespace

void IDebugPanelEvents::Tell(const Object& object, bool isOpen) {
    for (auto* page : object.FindAllInChildren<IDebugPanelEvents>())
        isOpen ? page->OnPanelEnable() : page->OnPanelDisable();
}

void DebugView::Setup() {
    if (instance) return;
    instance = &Runtime::ConstantGameSettings().debugUI->Copy();
    Engine::Scenes().Keep(*instance);
}

void DebugView::Close() {
    Runtime::EventService().DebugClose.Publish();
}

void DebugView::Listen(Component& page, std::function<Handle()> subscribe) {
    page.disposables += subscribe();
    // `subscribe` is captured by value, since it runs again after this call has returned.
    page.disposables += EngineLocal<WasReset>().Subscribe([&page, subscribe] { page.disposables += subscribe(); });
}

void DebugView::ListenAgain() {
    EngineLocal<WasReset>().Raise();
}

void RemoveOnProduction::OnCreate() {
    if (!Runtime::ConstantGameSettings().isDebug) Owner().Destroy();
}
