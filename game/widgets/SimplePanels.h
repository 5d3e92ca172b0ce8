#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Ease.h"

namespace VidorudIvode {

/// What is there or not. Pop-ups with more to them derive from it.
class PopUpPanel : public engine::Component {
public:
    void OpenPanel() { GetObject().SetActive(true); }
    void ClosePanel() { GetObject().SetActive(false); }

    void Fields(engine::FieldVisitor& f) override;
};

/// Grows from nothing whenever it appears.
class SimpleScaleIn : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;

private:
    float duration = 0.5f;
    engine::Ease easeType = engine::Ease::OutBack;
};

} // namespace VidorudIvode
