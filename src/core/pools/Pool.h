#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/pools/PoolItem.h"
#include "engine/world/Template.h"

/// Finished copies of one template, kept ready: what comes and goes many times a second isn't made anew each time.
class Pool {
public:
    Pool(int initialCount, Object& owner, std::shared_ptr<Template> prefab);
    Pool(const Pool&) = delete;
    ~Pool() { Dispose(); }

    void AddItem();
    /// The one that rests longest, or a new one; it lies below `parent`, when there is one, as the template says.
    PoolItem& Take(Object* parent = nullptr) {
        return Take(parent, [](Object&) {});
    }
    /// `place` puts it where it belongs before it wakes.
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
    Ref<Object> owner;  // resting ones lie below it
};
