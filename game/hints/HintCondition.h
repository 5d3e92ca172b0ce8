#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Event.h"

#include <string>

namespace VidorudIvode {

/// A flag that hints share, so that one keeps others away or calls them up. Who has raised it owns
/// it, and nobody else can change it. Lasts as long as the run.
class HintCondition final : public engine::Asset {
public:
    bool Value() const { return value; }
    void SetValue(bool newValue);
    /// False, and nothing is changed, when it is someone else's.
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
