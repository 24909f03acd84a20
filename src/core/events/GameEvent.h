#pragma once

#include <functional>
#include <memory>

#include "core/variables/DisposableSO.h"
#include "engine/base/Signal.h"
#include "engine/world/Component.h"
#include "engine/world/Event.h"

/// What an event asset tells: who raised it, and what came with it.
struct EventData {
    Value data;
    Object* source = nullptr;
};

/// A method that a listener's `ResponseRaw` calls may take the whole of it.
template <>
struct Describe<EventData> {
    static Type Make();
};

/// An event that the content knows by its name. Anything can raise it; scenes answer with a GameEventListener.
class GameEvent : public DisposableSO {
public:
    enum class InternalEventType { None, ShakeDefault, ShakeBig };

    void Raise(Object& source, const Value& data = {}) const;
    /// Heard after those that scenes have placed.
    Handle Subscribe(std::function<void(const EventData&)> listener) { return runtimeListeners.Subscribe(listener); }
    Handle Once(std::function<void(const EventData&)> listener);
    void Dispose() override;

    Signal<const EventData&> listeners;

private:
    InternalEventType internalEventType = InternalEventType::None;  // the camera may answer too
    Signal<const EventData&> runtimeListeners;

public:
    FIELDS(GameEvent, internalEventType)
};
NAMES(GameEvent::InternalEventType, None, ShakeDefault, ShakeBig)

/// Which events a listener hears, by where they come from.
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

/// Answers an event asset, while its object is active, by what the scene has bound to it.
class GameEventListener : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnEventRaised(const EventData&);

    std::shared_ptr<GameEvent> Event;
    std::shared_ptr<GameEventFilter> Filter;  // none: from anywhere
    ::Event Response, ResponseRaw;            // with what came with it; with its EventData
    Handle listening;

public:
    FIELDS(GameEventListener, Event, Filter, Response, ResponseRaw)
};
