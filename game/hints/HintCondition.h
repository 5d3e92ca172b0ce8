#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Event.h"

#include <string>

namespace VidorudIvode {

/// A flag shared between hints, with which one blocks or triggers others. Only the hint that set it can change it. It
/// is not saved.
class HintCondition final : public engine::Asset {
public:
    bool Value() const { return value; }
    void SetValue(bool newValue);
    /// Returns false and changes nothing if another owner holds the flag.
    bool SetValue(bool newValue, const std::string& newOwner);
    const std::string& Owner() const { return owner; }
    void ClearOwner(const std::string& oldOwner);

    engine::Event<bool> OnValueChanged;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool value = false;
    std::string owner;
};

} // namespace VidorudIvode
