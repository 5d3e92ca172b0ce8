#pragma once

#include "engine/ui/Control.h"

#include <string>

namespace VidorudIvode {

/// Shows a hint beside a button until the button is first tapped. The tap is saved.
class HintBase final : public engine::Component {
public:
    /// Authoring aid: sets a random button id.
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
