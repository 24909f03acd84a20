#pragma once

#include <functional>

#include "engine/base/Signal.h"

/// A value that calls its subscribers when it changes.
template <class T>
class ReactiveProperty {
public:
    ReactiveProperty() = default;
    explicit ReactiveProperty(T value) : m_value(std::move(value)) {}

    const T& Value() const { return m_value; }
    void SetValue(T value) {
        bool same = AreSame(m_value, value);
        m_value = std::move(value);
        if (!same) RaiseCallbacks();
    }

    /// With `executeImmediately` the action is called at once with the present value.
    Handle Subscribe(std::function<void(const T&)> action, bool executeImmediately = false) {
        if (executeImmediately) action(m_value);
        return m_subscribers.Subscribe(std::move(action));
    }
    /// If a subscriber sets a new value during this call, all subscribers are called with the new value. Those that
    /// weren't called before never see the old one.
    void RaiseCallbacks() const { m_subscribers.Raise(m_value); }

private:
    static bool AreSame(const T& a, const T& b) {
        if constexpr (std::is_floating_point_v<T>)
            return a == b || (a != a && b != b);
        else
            return a == b;
    }

    Signal<const T&> m_subscribers;
    T m_value{};
};
