/*
 * Reuses copies of a template by switching them off and on. `items` lists every copy that the pool
 * manages, and `available` the unused ones, oldest first. Take() moves a copy out of `available`,
 * and Release() puts it back at the end. Each copy's PoolItem points back to the pool, so a copy
 * that is destroyed elsewhere removes itself from both lists.
 */
#include "core/pools/Pool.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/particles/ParticleView.h"

Pool::Pool(int initialCount, Object& owner, std::shared_ptr<Template> prefab)
    : prefab(std::move(prefab)), owner(&owner) {
    while (initialCount-- > 0) AddItem();
}

void Pool::AddItem() {
    auto& copy = prefab->Copy(owner.Get());
    copy.SetActive(false);
    auto& item = copy.Add<PoolItem>();
    item.owner = this;
    items.push_back(&item);
    available.push_back(&item);
}

PoolItem& Pool::Take(Object* parent, const std::function<void(Object&)>& place) {
    try {
        return Wake(parent, place);
    } catch (...) {
        Log::Caught("Pool items broken");
    }
    return Wake(parent, place);  // tries another copy; if that one fails, too, the caller gets its error
}

PoolItem& Pool::Wake(Object* parent, const std::function<void(Object&)>& place) {
    if (available.empty()) AddItem();
    auto& item = *available.front();
    available.erase(available.begin());
    try {
        if (parent) item.Owner().SetParent(parent, Object::Keep::Local);
        place(item.Owner());
        item.Owner().SetActive(true);
        item.ReActivate();
    } catch (...) {
        // Takes the broken copy off both lists, so that the second attempt in Take() can't get it
        // again.
        Remove(item);
        throw;
    }
    return item;
}

void Pool::Release(PoolItem& item) {
    // A second release of the same copy does nothing; otherwise two callers could be given one
    // object.
    if (std::ranges::count(available, &item)) return;
    auto& object = item.Owner();
    object.SetActive(false);
    if (item.owner != this) return;  // a callback of SetActive() has destroyed the copy
    object.SetParent(owner.Get(), Object::Keep::Local);
    // Undoes what `place` or the last user changed, so the next Take() starts from the template's
    // own position.
    object.SetLocal(prefab->Root().Local());
    available.push_back(&item);
}

void Pool::ReleaseAll() {
    for (auto* item : std::vector(items)) item->Release();
}

void Pool::Remove(PoolItem& item) {
    std::erase(available, &item);
    std::erase(items, &item);
}

void Pool::Dispose() {
    // Loops over a duplicate of the list, because OnDestroy() of a copy erases it from `items`.
    for (auto* item : std::vector(items)) item->Owner().Destroy();
    items.clear();
}

void PoolItem::Release() {
    if (owner) owner->Release(*this);
}

void PoolItem::ReActivate() {
    if (auto* particles = Owner().Find<ParticleView>()) particles->Play();
    if (auto* activatable = Owner().Find<IActivatable>()) activatable->Activate();
}

void PoolItem::OnDestroy() {
    // `owner` is cleared first; Release() checks it to notice that the copy is gone.
    if (owner) std::exchange(owner, nullptr)->Remove(*this);
}
