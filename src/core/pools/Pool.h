#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/pools/PoolItem.h"
#include "engine/world/Template.h"

/// Keeps finished copies of one template ready, so that what appears many times a second isn't built anew each time.
class Pool {
public:
    Pool(int initialCount, Object& owner, std::shared_ptr<Template> prefab);
    Pool(const Pool&) = delete;
    ~Pool() { Dispose(); }

    void AddItem();
    /// Takes the copy that has been unused longest, or a new one. It is placed below `parent`, if there is one, with
    /// the template's own position.
    PoolItem& Take(Object* parent = nullptr) {
        return Take(parent, [](Object&) {});
    }
    /// `place` positions the object before it is switched on.
    PoolItem& Take(Object* parent, const std::function<void(Object&)>& place);
    void Release(PoolItem&);
    void ReleaseAll();
    void Remove(PoolItem&);
    void Dispose();

    int Length() const { return int(items.size()); }
    int Available() const { return int(available.size()); }

private:
    PoolItem& Wake(Object* parent, const std::function<void(Object&)>& place);

    std::vector<PoolItem*> items, available;
    std::shared_ptr<Template> prefab;
    Ref<Object> owner;  // parent of the unused copies
};
