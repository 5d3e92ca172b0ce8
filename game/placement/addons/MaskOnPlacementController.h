#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

/// Draws everything in a container chain only inside, or only outside, a sprite mask.
class MaskOnPlacementController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void UpdateMaskObject();

    engine::MaskMode maskInteractionType = engine::MaskMode::None;
    engine::Ref<ItemsContainer> container;
    engine::Ref<engine::Object> maskObject; // optional; active while the container holds items
};

} // namespace VidorudIvode
