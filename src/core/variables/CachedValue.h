#pragma once

#include <functional>

/// A value that is fetched when it is first needed. While the result is null, it is fetched again each time.
template <class T>
class CachedValue {
public:
    /// With `prewarm`, the value is also fetched once now, so that everything it needs is loaded. That result isn't
    /// kept.
    explicit CachedValue(std::function<T()> updateValue, bool prewarm = false) : updateValue(std::move(updateValue)) {
        if (prewarm) this->updateValue();
    }
    const T& Value() {
        if (!cachedValue) cachedValue = updateValue();
        return cachedValue;
    }

private:
    T cachedValue{};
    std::function<T()> updateValue;
};
