#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Kivorra {

/// A drop-down list for console tabs in which several options can be ticked. The tab that owns it calls Draw.
class MultiSelectDropDown final : public engine::Component {
public:
    /// Replaces the options; none is ticked.
    void InitDropDown(std::vector<std::string> newOptions);
    void TogglePanel();
    void SetTicked(const std::string& option, bool ticked);
    /// The label of the closed list: the ticked options, or the placeholder.
    std::string SelectedText() const;

    /// Raised when the list closes, with the ticked options in the order in which they were ticked.
    engine::Event<const std::vector<std::string>&> OnDropDownValueChanged;

    void Draw();
    void Fields(engine::FieldVisitor& f) override;

private:
    bool IsTicked(const std::string& option) const;

    std::string placeholderText = "None";

    std::vector<std::string> options;
    std::vector<std::string> selectedOptions;
    bool isPanelShown = false;
};

} // namespace Kivorra
