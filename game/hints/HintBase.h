#pragma once

#include "engine/ui/Control.h"

#include <string>

namespace VidorudIvode {

/// A mark beside a button, until that has been tapped once for all time.
class HintBase final : public engine::Component {
public:
    /// For designers: another id than any other's.
    void GenerateButtonId();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    std::string SavedKey() const { return "Hint_" + buttonId; }
    void OnButtonTapped();

    engine::Ref<engine::Object> hintObject;
    engine::Ref<engine::Button> targetButton;
    std::string buttonId;
};

} // namespace VidorudIvode
