#pragma once

#include "services/devtools/console/DevOverlay.h"

#include <functional>
#include <string>

namespace Kivorra {

/// A yes-or-no question in the middle of the screen, there while its object is active.
class ConfirmationDialogPopup final : public DevOverlay {
public:
    using Answer = std::function<void()>;

    /// Either answer may be empty.
    void Present(std::string question, std::string cancelText, std::string confirmText, Answer cancel, Answer confirm);
    void Cancel() { CloseWith(onCancel); }
    void Confirm() { CloseWith(onConfirm); }

private:
    void CloseWith(Answer& answer);
    void Draw() override;

    std::string label;
    std::string cancelLabel;
    std::string confirmLabel;
    Answer onCancel;
    Answer onConfirm;
};

} // namespace Kivorra
