#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Ease.h"

namespace VidorudIvode {

/// A panel that is simply activated or deactivated. Base of more elaborate popups.
class PopUpPanel : public engine::Component {
public:
    void OpenPanel() { GetObject().SetActive(true); }
    void ClosePanel() { GetObject().SetActive(false); }

    void Fields(engine::FieldVisitor& f) override;
};

/// Scales up from zero whenever it is switched on.
class SimpleScaleIn : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;

private:
    float duration = 0.5f;
    engine::Ease easeType = engine::Ease::OutBack;
};

} // namespace VidorudIvode
