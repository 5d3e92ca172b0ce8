#pragma once

#include "engine/core/Ref.h"

#include <concepts>
#include <cstring>
#include <functional>
#include <memory>

namespace engine {

/// A callback: a method of an object that may be destroyed first, or a free function. Delegates with
/// the same target and method are equal; one made from a lambda only equals its own copies.
template <class... Args>
class Delegate {
public:
    Delegate() = default;

    template <class T, class C>
        requires std::derived_from<T, C>
    Delegate(T* target, void (C::*method)(Args...))
        : owner(LifeOf(target)),
          target(static_cast<C*>(target)),
          call(Share([object = static_cast<C*>(target), method](Args... args) { (object->*method)(args...); }))
    {
        static_assert(sizeof method <= sizeof key);
        std::memcpy(key, &method, sizeof method);
    }
    /// A lambda that is skipped once `owner` is destroyed.
    template <class T, class F>
        requires std::invocable<F, Args...>
    Delegate(T* owner, F function) : owner(LifeOf(owner)), target(owner), call(Share(std::move(function)))
    {
        const void* identity = call.get();
        std::memcpy(key, &identity, sizeof identity);
    }
    Delegate(void (*function)(Args...)) : call(Share(function)) { std::memcpy(key, &function, sizeof function); }

    /// False when empty, or when the owner is destroyed.
    bool IsLive() const { return call && (owner.index == 0 || lives::IsAlive(owner)); }
    LifeId Owner() const { return owner; }

    void operator()(Args... args) const
    {
        if (!IsLive())
            return;
        const auto held = call; // the call may drop this delegate
        (*held)(args...);
    }
    bool operator==(const Delegate& o) const { return target == o.target && std::memcmp(key, o.key, sizeof key) == 0; }

private:
    using Function = std::function<void(Args...)>;

    template <class F>
    static std::shared_ptr<Function> Share(F function)
    {
        return std::make_shared<Function>(std::move(function));
    }

    LifeId owner; // null for a free function
    const void* target = nullptr;
    unsigned char key[2 * sizeof(void*)] = {}; // the method's bytes
    std::shared_ptr<Function> call;
};

} // namespace engine
