#pragma once

#include "engine/core/Event.h"

#include <optional>

namespace VidorudIvode {

/// An event that remembers being raised: a late subscriber
/// is called immediately, and again on every later raise.
class StickyEvent {
public:
    void Invoke()
    {
        hasFired = true;
        callbacks();
    }
    template <class... Callee>
    void Subscribe(Callee... callee)
    {
        if (hasFired)
            engine::Delegate<>(callee...)(); // before Add, so that a nested Invoke does not call it again
        callbacks.Add(callee...);
    }
    template <class... Callee>
    void Unsubscribe(Callee... callee)
    {
        callbacks.Remove(callee...);
    }
    void Clear()
    {
        callbacks.Clear();
        hasFired = false;
    }
    bool HasFired() const { return hasFired; }

private:
    engine::Event<> callbacks;
    bool hasFired = false;
};

/// A StickyEvent with a value; late subscribers get the latest one.
template <class T>
class StickyEventGeneric {
public:
    void Invoke(T newValue)
    {
        value = std::move(newValue);
        callbacks(*value);
    }
    template <class... Callee>
    void Subscribe(Callee... callee)
    {
        if (value)
            engine::Delegate<T>(callee...)(*value);
        callbacks.Add(callee...);
    }
    template <class... Callee>
    void Unsubscribe(Callee... callee)
    {
        callbacks.Remove(callee...);
    }
    void Clear()
    {
        callbacks.Clear();
        value.reset();
    }

private:
    engine::Event<T> callbacks;
    std::optional<T> value;
};

} // namespace VidorudIvode
