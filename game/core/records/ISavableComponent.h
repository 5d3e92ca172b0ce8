#pragma once

#include "engine/reflection/Enum.h"

#include <string>

namespace VidorudIvode {

/// Whether there is something new to be saved. Unknown: to be told by comparing the records.
ENGINE_ENUM(ComponentState, Unmodified = 0, Modified = 1, Unknown = 2)

/// A component that keeps some state of its own in the record of its object.
class ISavableComponent {
public:
    virtual void LoadComponentDataFromJSON(const std::string& json) = 0;
    virtual std::string GetComponentDataJSON() const = 0;
    virtual ComponentState IsModified() const = 0;

protected:
    ~ISavableComponent() = default;
};

} // namespace VidorudIvode
