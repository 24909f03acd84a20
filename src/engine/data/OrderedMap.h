#pragma once

#include <list>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>

#include "engine/base/Error.h"

/// A map that keeps its entries in the order in which they were added. An entry has the same address until it is
/// erased.
template <class K, class V>
class OrderedMap {
public:
    using Entry = std::pair<const K, V>;
    using Entries = std::list<Entry>;
    using key_type = K;
    using mapped_type = V;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<Entry> entries) {
        for (auto& [key, value] : entries) (*this)[key] = value;
    }
    OrderedMap(const OrderedMap& other) { *this = other; }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(OrderedMap&&) noexcept = default;
    /// Entries whose key is in both maps keep their address; their value and order become those of `other`.
    OrderedMap& operator=(const OrderedMap& other) {
        if (this == &other) return *this;
        for (auto& [key, value] : other) {
            (*this)[key] = value;
            entries.splice(entries.end(), entries, index.at(key));
        }
        while (size() > other.size()) erase(begin()->first);
        return *this;
    }

    V& operator[](const K& key) {
        auto [place, added] = index.try_emplace(key);
        if (added)
            place->second = entries.emplace(entries.end(), std::piecewise_construct, std::tuple(key), std::tuple());
        return place->second->second;
    }
    /// Returns the value of a key, or nullptr if there is none.
    V* Find(const K& key) {
        auto found = index.find(key);
        return found == index.end() ? nullptr : &found->second->second;
    }
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    /// Returns the value of a key. Throws if there is none.
    V& At(const K& key) {
        if (auto* found = Find(key)) return *found;
        if constexpr (std::is_convertible_v<K, std::string>)
            throw Error("there is no \"" + std::string(key) + "\" here");
        else
            throw Error("there is no such key here");
    }
    const V& At(const K& key) const { return const_cast<OrderedMap*>(this)->At(key); }
    bool contains(const K& key) const { return index.contains(key); }
    bool erase(const K& key) {
        auto found = index.find(key);
        if (found == index.end()) return false;
        entries.erase(found->second);
        index.erase(found);
        return true;
    }
    void clear() {
        index.clear();
        entries.clear();
    }

    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    std::size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    bool operator==(const OrderedMap& other) const { return entries == other.entries; }

private:
    Entries entries;
    std::unordered_map<K, typename Entries::iterator> index;
};
