#pragma once

#include <list>
#include <map>
#include <utility>

/// Keeps what was used last and lets go of the oldest, so that all it holds together never weighs more than `limit`.
template <class Key, class T>
class Cache {
public:
    explicit Cache(std::size_t limit) : limit(limit) {}

    /// Nullptr when it isn't there, or no longer.
    T* Find(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return nullptr;
        entries.splice(entries.begin(), entries, found->second);
        found->second->age = 0;
        found->second->frame = frame;
        return &found->second->thing;
    }

    /// The new one stays at least until the next is added, however much it weighs.
    T& Add(const Key& key, T thing, std::size_t weight = 1) {
        Remove(key);
        entries.push_front({key, std::move(thing), weight, frame});
        index[key] = entries.begin();
        total += weight;
        while (total > limit && entries.size() > 1) Remove(Key(entries.back().key));
        return entries.front().thing;
    }

    /// After each frame. The limit is for a frame that needs so much; what this one hasn't used goes until `comfort` is
    /// enough. So new pictures take the memory of old ones, and none is asked of the system, which is slow to give it.
    void Settle(std::size_t comfort) {
        while (total > comfort && entries.back().frame != frame) Remove(Key(entries.back().key));
        ++frame;
    }
    /// For each new scene: what the last one hasn't used goes, long before the limit would ask for it.
    void Age() {
        for (auto& entry : entries) ++entry.age;
        while (!entries.empty() && entries.back().age > greatestAge) Remove(Key(entries.back().key));
    }
    /// Those with keys from `first` on and below `end`.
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
        std::size_t frame;  // of its last use
        int age = 0;
    };
    static constexpr int greatestAge = 1;  // a scene finds what the one before it has shown

    void Remove(const Key& key) {
        auto found = index.find(key);
        if (found == index.end()) return;
        total -= found->second->weight;
        entries.erase(found->second);
        index.erase(found);
    }

    std::size_t limit, total = 0, frame = 0;
    std::list<Entry> entries;  // the last used first
    std::map<Key, typename std::list<Entry>::iterator> index;
};
