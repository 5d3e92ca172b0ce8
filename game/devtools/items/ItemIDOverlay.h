#pragma once

#include "engine/scene/Component.h"
#include "engine/text/TextRenderer.h"

namespace VidorudIvode {

/// Writes under its item the name of the item's template, or of a loose garment's catalogue entry.
class ItemIDOverlay final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void LateUpdate() override;
    void Destroyed() override;

private:
    void UpdateText();

    engine::Vec2 offset{0, -0.25f};
    engine::Vec2 canvasSize{200, 30}; // in pixels of the label
    engine::Ref<engine::TextRenderer> idText;
};

} // namespace VidorudIvode
