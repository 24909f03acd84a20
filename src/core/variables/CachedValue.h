#pragma once

#include <functional>

/// A value that is fetched when first needed, and again when it no longer exists.
template <class T>
class CachedValue {
public:
    /// `prewarm` also fetches it once now, so that later fetching is fast; that result isn't kept.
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
