#pragma once

#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/data/Data.h"
#include "engine/world/Ref.h"

class Component;

/// An event of a widget, such as a tap. Scenes can bind methods to it by their names, and code can subscribe:
///
///     onClick: HandleClick          # of a component on the same object
///     onClick: Shop.Open(3)         # of one on another object, with an argument
///     onChange: [Bar.Show, Save]    # several; without an argument they get the event's own value
class Event {
public:
    void Raise(const Value& value = {}) const;
    Handle Subscribe(std::function<void()> listener);
    Handle Subscribe(std::function<void(const Value&)> listener) { return listeners.Subscribe(std::move(listener)); }

private:
    friend struct Describe<Event>;
    struct Call {
        Ref<Component> target;
        const Method* method = nullptr;
        std::optional<Value> argument;
    };
    std::string Bind(const std::string& text, Object& holder, Object& file);
    std::vector<Call> calls;
    Signal<const Value&> listeners;
};

template <>
struct Describe<Event> {
    static Type Make();
};
