#pragma once

#include "engine/core/Event.h"

#include <optional>

namespace VidorudIvode {

/// A signal that is remembered: whoever subscribes after it has come is called at once, and again
/// whenever it comes anew.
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
            engine::Delegate<>(callee...)(); // before it is listed, so that a raise from inside calls it once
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

/// The same with a value, which late subscribers get too.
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
