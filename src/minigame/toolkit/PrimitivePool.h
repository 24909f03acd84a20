#pragma once

#include <algorithm>
#include <functional>

#include "engine/world/Template.h"

namespace Minigames::Tools {

/// Finds the object named `kind` under `overrideRoot` or, if that is null, under "Pools" in the active scene. What
/// doesn't exist yet is created.
Object& PoolRoot(const std::string& kind, Object* overrideRoot);

/// Lends copies of a template, each by its component T. It creates new ones when none is free, and doesn't track those
/// that are lent.
template <class T>
class PrimitivePool {
public:
    /// With `stayTransform`, returned copies keep their parent.
    PrimitivePool(std::function<const Template&()> getOriginal, int initialSize, bool stayTransform = false,
                  Object* overrideRoot = nullptr)
        : stayTransform(stayTransform), localRoot(&PoolRoot(TypeOf<T>().name, overrideRoot)) {
        createNew = [getOriginal, root = localRoot] { return getOriginal().Copy(root.Get()).template Find<T>(); };
        while (initialSize-- > 0) ReturnBack(*createNew());
    }

    T& Take() {
        std::erase(poolElements, Ref<T>());
        if (poolElements.empty()) poolElements.push_back(createNew());
        T& element = *poolElements.front();
        poolElements.erase(poolElements.begin());
        element.Owner().SetActive(true);
        return element;
    }

    void ReturnBack(T& element) {
        element.Owner().SetActive(false);
        if (!stayTransform) element.Owner().SetParent(localRoot.Get(), Object::Keep::Local);
        if (!std::ranges::count(poolElements, &element, &Ref<T>::Get)) poolElements.push_back(&element);
    }

    void Dispose() {
        for (auto& element : std::exchange(poolElements, {}))
            if (element) element->Owner().Destroy();
    }

private:
    std::vector<Ref<T>> poolElements;  // the copies that aren't lent at the moment
    std::function<T*()> createNew;
    bool stayTransform;
    Ref<Object> localRoot;
};

}  // namespace Minigames::Tools
