#pragma once

#include <list>
#include <map>
#include <utility>

/// Keeps things that can be made again, such as pictures. When their total weight exceeds `limit`, those that weren't
/// used for the longest time are removed.
template <class Key, class T>
class Cache {
public:
    /// Entries stay for `scenes` more scenes after the one that used them.
    explicit Cache(std::size_t limit, int scenes = 1) : limit(limit), greatestAge(scenes) {}

    /// Returns nullptr if there is no such entry, or if it was removed.
    T* Find(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return nullptr;
        entries.splice(entries.begin(), entries, found->second);
        found->second->age = 0;
        found->second->frame = frame;
        return &found->second->thing;
    }

    /// Adds an entry, and removes others if the limit is exceeded. The new one stays, even if it exceeds the limit
    /// alone.
    T& Add(const Key& key, T thing, std::size_t weight = 1) {
        Remove(key);
        entries.push_front({key, std::move(thing), weight, frame});
        index[key] = entries.begin();
        total += weight;
        while (total > limit && entries.size() > 1) Remove(Key(entries.back().key));
        return entries.front().thing;
    }

    /// Call this after each frame. Removes entries that the frame hasn't used, the oldest first, until the total weight
    /// is at most `comfort`. So only a frame that needs more fills the cache up to `limit`, and new pictures reuse the
    /// memory of old ones, which is faster than getting more memory from the system.
    void Settle(std::size_t comfort) {
        while (total > comfort && entries.back().frame != frame) Remove(Key(entries.back().key));
        ++frame;
    }
    /// Call this for each new scene. Removes the entries that too many scenes haven't used, even if the limit isn't
    /// reached.
    void Age() {
        for (auto& entry : entries) ++entry.age;
        while (!entries.empty() && entries.back().age > greatestAge) Remove(Key(entries.back().key));
    }
    /// Removes the entries with keys from `first` up to, but not including, `end`.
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
        std::size_t frame;  // the frame that last used the entry
        int age = 0;
    };

    void Remove(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return;
        total -= found->second->weight;
        entries.erase(found->second);
        index.erase(found);
    }

    std::size_t limit, total = 0, frame = 0;
    int greatestAge;
    std::list<Entry> entries;  // sorted by last use, the latest first
    std::map<Key, typename std::list<Entry>::iterator> index;
};
