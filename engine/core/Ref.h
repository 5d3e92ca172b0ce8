#pragma once

#include <cassert>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace engine {

/// Identifies one object's lifetime; never reused for another.
struct LifeId {
    uint32_t index = 0;
    uint32_t generation = 0;
    bool operator==(const LifeId&) const = default;
};

namespace lives {
extern const uint32_t* generations; // by index; entry 0 is the null id
inline bool IsAlive(LifeId id) { return id.index != 0 && generations[id.index] == id.generation; }
} // namespace lives

/// Base of everything that a Ref can point to: objects, components, assets.
class Referable {
public:
    Referable();
    virtual ~Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    LifeId Life() const { return life; }

protected:
    /// Makes every Ref to this object null.
    void EndLife();

private:
    friend class ObjectCopier;
    LifeId life;
    uint32_t copyStamp = 0; // scratch values of ObjectCopier
    uint32_t copyIndex = 0;
};

/// T may be an interface, as long as the object behind it is a Referable.
template <class T>
LifeId LifeOf(T* target)
{
    if constexpr (std::derived_from<T, Referable>)
        return target->Life();
    else
        return dynamic_cast<const Referable&>(*target).Life();
}

/// A weak reference: null once its target is destroyed. T may be an interface without
/// Referable among its bases, as long as the object behind it has one.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target)
    {
        if (target)
            life = LifeOf(target);
    }
    Ref(T& target) : Ref(&target) {}
    template <class U>
        requires(!std::same_as<T, U> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : target(other.Get()), life(target ? other.Life() : LifeId{})
    {
    }

    T* Get() const { return lives::IsAlive(life) ? target : nullptr; }
    explicit operator bool() const { return lives::IsAlive(life); }
    T* operator->() const
    {
        assert(lives::IsAlive(life) && "used a reference to nothing");
        return target;
    }
    T& operator*() const { return *operator->(); }

    /// A dead reference equals null.
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !lives::IsAlive(life); }

    LifeId Life() const { return life; }

private:
    T* target = nullptr;
    LifeId life;
};

template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;

} // namespace engine
