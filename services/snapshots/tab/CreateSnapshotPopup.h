#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>

namespace Kivorra::Utils::Debug {

/// Asks for the name of a new snapshot. Its panel draws it while its object is active.
class CreateSnapshotPopup final : public engine::Component {
public:
    static bool ValidateInput(std::string_view text);

    /// Does nothing while the typed name is invalid.
    void OnConfirmed();
    void OnCanceled();

    engine::Event<const std::string&> ConfirmedEvent;
    engine::Event<> CanceledEvent;
    std::string inputText;

    void Draw();
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override { inputText.clear(); }
};

} // namespace Kivorra::Utils::Debug
