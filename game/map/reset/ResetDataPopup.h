#pragma once

#include "engine/core/Delegate.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/widgets/panels/SimplePanels.h"

namespace VidorudIvode {

/// The confirmation popup for a reset.
class ResetDataPopup final : public SimpleScaleIn {
public:
    void ActivatePopup(engine::Delegate<> action);
    void ShowPlace(engine::Sprite* picture);
    void ClosePopup();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void Confirm();

    engine::Ref<engine::Button> btnClose;
    engine::Ref<engine::Button> btnReset;
    engine::Ref<engine::UiImage> place; // picture of the location to reset
    engine::Delegate<> confirmAction;
};

} // namespace VidorudIvode
