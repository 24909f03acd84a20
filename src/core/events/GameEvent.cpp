/*
 * Delivers an event to its listeners, and lets GameEventListener components answer it. Raise()
 * calls `listeners`, where those components subscribe while they are enabled, then
 * `runtimeListeners`, which Once() uses, and then may shake the camera. A component first applies
 * its filter to the event's source, then raises ResponseRaw, whose methods get the whole event
 * through `eventBeingAnswered`, and then Response with the data alone.
 */
#include "core/events/GameEvent.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Error.h"
#include "engine/world/Object.h"

void GameEvent::Raise(Object& source, const Value& data) const {
    EventData event{data, &source};
    listeners.Raise(event);
    runtimeListeners.Raise(event);
    // Any type other than None shakes the camera; only ShakeBig does so strongly.
    if (internalEventType != InternalEventType::None)
        Runtime::EventService().Battle.CameraShake.Publish(
            internalEventType == InternalEventType::ShakeBig ? CamShakeType::Big : CamShakeType::Default);
}

Handle GameEvent::Once(std::function<void(const EventData&)> listener) {
    auto self = std::make_shared<std::weak_ptr<IDisposable>>();  // weak, or the listener would keep itself alive
    // The listener needs the handle that Subscribe() has yet to return, so it shares a slot that
    // is filled afterwards.
    auto handle = runtimeListeners.Subscribe([listener, self](const EventData& event) {
        // Ends the subscription before the call, so that it is over even if the listener throws.
        if (auto subscription = self->lock()) subscription->Dispose();
        listener(event);
    });
    *self = handle;
    return handle;
}

void GameEvent::Dispose() {
    listeners.Clear();
    runtimeListeners.Clear();
}

// Climbs from `child` to the root. The target counts as its own child, so FromChild and FromParent
// also accept an event that the owner itself has raised.
static bool HasChild(const Object& target, const Object* child) {
    while (child && child != &target) child = child->Parent();
    return child;
}

bool GameEventFilter::Predicate(const Object& owner, const Object& source) const {
    switch (filterType) {
        case SimpleFilterType::FromChild:
            return HasChild(owner, &source);
        case SimpleFilterType::FromParent:
            // The roles are swapped: the source must be the owner or stand somewhere above it.
            return HasChild(source, &owner);
        case SimpleFilterType::FromSelf:
            return &owner == &source;
    }
    return false;
}

static const EventData* eventBeingAnswered = nullptr;  // what the methods of ResponseRaw get as their EventData

Type Describe<EventData>::Make() {
    Type type = described::Common<EventData>(Type::Kind::Custom, "event data");
    // Ignores the value it is given and copies the event that is being answered at this moment.
    type.read = [](void* place, const Value&, Reading&) {
        if (!eventBeingAnswered) throw Error("only a ResponseRaw has the data of an event");
        *static_cast<EventData*>(place) = *eventBeingAnswered;
    };
    return type;
}

void GameEventListener::OnEnable() {
    // The subscription holds a plain `this`, so OnDisable() has to end it.
    if (Event) listening = Event->listeners.Subscribe([this](const EventData& event) { OnEventRaised(event); });
}
void GameEventListener::OnDisable() {
    if (listening) listening->Dispose();
}
void GameEventListener::OnEventRaised(const EventData& event) {
    // Without a filter or a source, the event is accepted.
    if (Filter && event.source && !Filter->Predicate(Owner(), *event.source)) return;
    // A response may raise another event whose listeners come through here too. Restoring the
    // outer pointer lets the remaining responses to the first event still get their own data.
    auto* outer = std::exchange(eventBeingAnswered, &event);
    ResponseRaw.Raise();
    eventBeingAnswered = outer;
    Response.Raise(event.data);
}
