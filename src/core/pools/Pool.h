#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/pools/PoolItem.h"
#include "engine/world/Template.h"

/// Keeps unused copies of one template, so that objects that appear many times a second needn't be created each time.
class Pool {
public:
    Pool(int initialCount, Object& owner, std::shared_ptr<Template> prefab);
    Pool(const Pool&) = delete;
    ~Pool() { Dispose(); }

    void AddItem();
    /// Takes the copy that has been unused longest, or a new one. Places it below `parent`, if given, at the template's
    /// own position.
    PoolItem& Take(Object* parent = nullptr) {
        return Take(parent, [](Object&) {});
    }
    /// `place` sets the object's position before the object becomes active.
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
