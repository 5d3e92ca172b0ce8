#pragma once

#include "engine/reflection/Enum.h"

#include <string>

namespace VidorudIvode {

/// Whether a component has unsaved changes. Unknown: compare its JSON with the last record.
ENGINE_ENUM(ComponentState, Unmodified = 0, Modified = 1, Unknown = 2)

/// A component that saves its state in its object's record. Derive from SavableComponent, which does the reading and
/// writing.
class ISavableComponent {
public:
    /// False if the text is unreadable.
    virtual bool LoadComponentDataFromJSON(const std::string& json) = 0;
    virtual std::string GetComponentDataJSON() const = 0;
    virtual ComponentState IsModified() const = 0;

protected:
    ~ISavableComponent() = default;
};

} // namespace VidorudIvode
