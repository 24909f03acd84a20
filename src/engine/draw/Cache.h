#pragma once

#include <list>
#include <map>
#include <utility>

/// Keeps the entries used last and removes the oldest, so that their total weight never exceeds `limit`.
template <class Key, class T>
class Cache {
public:
    explicit Cache(std::size_t limit) : limit(limit) {}

    /// Nullptr when the entry isn't there, or no longer.
    T* Find(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return nullptr;
        entries.splice(entries.begin(), entries, found->second);
        found->second->age = 0;
        found->second->frame = frame;
        return &found->second->thing;
    }

    /// Adds an entry, which stays at least until the next one is added, however much it weighs.
    T& Add(const Key& key, T thing, std::size_t weight = 1) {
        Remove(key);
        entries.push_front({key, std::move(thing), weight, frame});
        index[key] = entries.begin();
        total += weight;
        while (total > limit && entries.size() > 1) Remove(Key(entries.back().key));
        return entries.front().thing;
    }

    /// Call it after each frame. Removes entries that the frame hasn't used, the oldest first, until the total weight
    /// is at most `comfort`; only a frame that needs more may fill the cache up to `limit`. New pictures then reuse the
    /// memory of the old ones: asking the system for more is slow.
    void Settle(std::size_t comfort) {
        while (total > comfort && entries.back().frame != frame) Remove(Key(entries.back().key));
        ++frame;
    }
    /// Call it for each new scene: removes the entries that the last scene hasn't used, long before the limit is
    /// reached.
    void Age() {
        for (auto& entry : entries) ++entry.age;
        while (!entries.empty() && entries.back().age > greatestAge) Remove(Key(entries.back().key));
    }
    /// Removes the entries with keys from `first` on and below `end`.
    void Remove(const Key& first, const Key& end) {
        for (auto at = index.lower_bound(first); at != index.end() && at->first < end;) Remove(Key(at++->first));
    }

    void Clear() {
        index.clear();
        entries.clear();
        total = 0;
    }
    std::size_t Count() const { return entries.size(); }
    std::size_t Weight() const { return total; }

private:
    struct Entry {
        Key key;
        T thing;
        std::size_t weight;
        std::size_t frame;  // in which it was last used
        int age = 0;
    };
    static constexpr int greatestAge = 1;  // a scene still finds what the one before it has used

    void Remove(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return;
        total -= found->second->weight;
        entries.erase(found->second);
        index.erase(found);
    }

    std::size_t limit, total = 0, frame = 0;
    std::list<Entry> entries;  // the last used ones first
    std::map<Key, typename std::list<Entry>::iterator> index;
};
