#pragma once

#include <functional>

/// Something that is fetched when it is first asked for, and again once it is gone.
template <class T>
class CachedValue {
public:
    /// `prewarm` fetches it once now, so that it is at hand later; that one isn't kept.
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
