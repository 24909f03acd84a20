#pragma once

#include <cstdint>
#include <type_traits>
#include <vector>

/// Base class for everything that may be destroyed while a Ref still refers to it: objects, components and contexts.
class Mortal {
public:
    Mortal();
    Mortal(const Mortal&) = delete;
    Mortal& operator=(const Mortal&) = delete;
    virtual ~Mortal() { Die(); }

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
        const Mortal* mortal;
        if constexpr (std::is_convertible_v<U*, const Mortal*>)
            mortal = target;
        else
            mortal = dynamic_cast<const Mortal*>(target);
        slot = mortal->slot;
        generation = mortal->generation;
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    T* Get() const { return Mortal::generations[slot] == generation ? target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get(); }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

private:
    T* target = nullptr;
    std::uint32_t slot = 0, generation = 0;
};
