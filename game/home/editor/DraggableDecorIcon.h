#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/home/Forward.h"

namespace VidorudIvode::HomeCustomization {

/// The icon that follows the finger while a catalogue drag is still over the panel.
class DraggableDecorIcon final : public engine::Component {
public:
    void SetIcon(const DecorItemSO& entry, const ColorPalette* palette);
    void FollowPointer(engine::Vec2 screenPosition);
    void DisableIcon() { GetObject().SetActive(false); }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<DecorIcon> decorIcon;
    float yOffset = 0; // above the finger, in canvas pixels
};

} // namespace VidorudIvode::HomeCustomization
