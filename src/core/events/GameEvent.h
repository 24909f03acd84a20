#pragma once

#include <functional>
#include <memory>

#include "core/variables/DisposableSO.h"
#include "engine/base/Signal.h"
#include "engine/world/Component.h"
#include "engine/world/Event.h"

/// What a GameEvent passes to its listeners: its data and the object that raised it.
struct EventData {
    Value data;
    Object* source = nullptr;
};

/// Allows the methods that `ResponseRaw` calls to take an EventData as their argument.
template <>
struct Describe<EventData> {
    static Type Make();
};

/// An event that content can name, such as "MeteorLands". Abilities and effects raise it. It can shake the camera;
/// GameEventListeners in scenes respond to it, and code can subscribe.
class GameEvent : public DisposableSO {
public:
    enum class InternalEventType { None, ShakeDefault, ShakeBig };

    void Raise(Object& source, const Value& data = {}) const;
    /// `listener` is called after the GameEventListeners.
    Handle Subscribe(std::function<void(const EventData&)> listener) { return runtimeListeners.Subscribe(listener); }
    Handle Once(std::function<void(const EventData&)> listener);
    void Dispose() override;

    Signal<const EventData&> listeners;

private:
    InternalEventType internalEventType = InternalEventType::None;  // how the camera shakes when the event is raised
    Signal<const EventData&> runtimeListeners;

public:
    FIELDS(GameEvent, internalEventType)
};
NAMES(GameEvent::InternalEventType, None, ShakeDefault, ShakeBig)

/// Restricts a listener to events from certain objects. No scene of the game uses it.
class GameEventFilter : public Asset {
public:
    enum class SimpleFilterType { FromChild, FromParent, FromSelf };
    bool Predicate(const Object& owner, const Object& source) const;

private:
    SimpleFilterType filterType = SimpleFilterType::FromChild;

public:
    FIELDS(GameEventFilter, filterType)
};
NAMES(GameEventFilter::SimpleFilterType, FromChild, FromParent, FromSelf)

/// Responds to a GameEvent, while its object is active, with the calls that the scene has set. No scene of the game
/// uses it.
class GameEventListener : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnEventRaised(const EventData&);

    std::shared_ptr<GameEvent> Event;
    std::shared_ptr<GameEventFilter> Filter;  // if nullptr, events from all objects are accepted
    ::Event Response, ResponseRaw;            // methods called with the event's data, and with the whole EventData
    Handle listening;

public:
    FIELDS(GameEventListener, Event, Filter, Response, ResponseRaw)
};
