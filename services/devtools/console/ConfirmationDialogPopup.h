#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace Kivorra {

/// A yes-or-no question in the middle of the screen, there while its object is active.
class ConfirmationDialogPopup final : public engine::Component {
public:
    using Answer = std::function<void()>;

    /// Either answer may be empty.
    void Present(std::string question, std::string cancelText, std::string confirmText, Answer cancel, Answer confirm);
    void Cancel() { CloseWith(onCancel); }
    void Confirm() { CloseWith(onConfirm); }

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void CloseWith(Answer& answer);
    void Draw();

    std::string label;
    std::string cancelLabel;
    std::string confirmLabel;
    Answer onCancel;
    Answer onConfirm;
};

} // namespace Kivorra
