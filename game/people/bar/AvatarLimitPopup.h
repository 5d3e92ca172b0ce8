#pragma once

#include "game/people/bar/Forward.h"
#include "game/widgets/panels/SimplePanels.h"

namespace VidorudIvode {

/// The popup shown when the bar is full.
class AvatarLimitPopup final : public SimpleScaleIn {
public:
    void ActivatePopup() { Show(true); }
    void ClosePopup() { Show(false); }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Show(bool shown);

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::UiImage> fade;
};

} // namespace VidorudIvode
