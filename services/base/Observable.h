#pragma once

#include "engine/core/Event.h"

namespace Kivorra::Utils {

/// A value that raises an event when it changes.
template <class T>
class Observable {
public:
    Observable(T initial) : value(std::move(initial)) {}

    const T& Value() const { return value; }
    void SetValue(T newValue)
    {
        if (newValue == value)
            return;
        value = std::move(newValue);
        OnValueChanged(value);
    }

    engine::Event<const T&> OnValueChanged;

private:
    T value;
};

} // namespace Kivorra::Utils
