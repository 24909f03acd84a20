#pragma once

#include <cstdint>
#include <type_traits>
#include <vector>

/// Base class for everything that may be destroyed while a Ref still refers to it, such as objects and components.
class Destroyable {
public:
    Destroyable();
    Destroyable(const Destroyable&) = delete;
    Destroyable& operator=(const Destroyable&) = delete;
    virtual ~Destroyable() { Die(); }

    /// Returns a unique id. It isn't used again after the object was destroyed.
    std::int64_t Id() const { return std::int64_t(generation) << 32 | slot; }
    bool IsGone() const { return generations[slot] != generation; }

protected:
    /// Makes all references to this object null.
    void Die();

private:
    template <class T>
    friend class Ref;
    static inline std::vector<std::uint32_t> generations{0};
    std::uint32_t slot, generation;
};

/// A reference to an object, a component or an interface. It becomes null when the target is destroyed. Cheap to copy.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(U* target) : target(target) {
        if (!target) return;
        const Destroyable* mortal;
        if constexpr (std::is_convertible_v<U*, const Destroyable*>)
            mortal = target;
        else
            mortal = dynamic_cast<const Destroyable*>(target);
        slot = mortal->slot;
        generation = mortal->generation;
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    T* Get() const { return Destroyable::generations[slot] == generation ? target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get(); }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    T* target = nullptr;
    std::uint32_t slot = 0, generation = 0;
};
