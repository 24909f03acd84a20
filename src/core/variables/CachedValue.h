#pragma once

#include <functional>

/// Something that is fetched when it is first asked for, and again once it is gone.
template <class T>
class CachedValue {
public:
    explicit CachedValue(std::function<T()> updateValue) : updateValue(std::move(updateValue)) {}
    const T& Value() {
        if (!cachedValue) cachedValue = updateValue();
        return cachedValue;
    }

private:
    T cachedValue{};
    std::function<T()> updateValue;
};
