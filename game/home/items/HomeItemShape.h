#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class BoxCollider;
}

namespace VidorudIvode::HomeCustomization {

/// Fits the boxes of a home item to its drawing when the template is read, so that content states no sizes.
class HomeItemShape final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Object> picture;
    std::vector<engine::Ref<engine::BoxCollider>> wholeBoxes; // cover the drawing
    std::vector<engine::Ref<engine::BoxCollider>> footprints; // as wide as the drawing, standing on the origin
    float footprintHeight = 0;                                // 0: up to the top of the drawing
    float footprintWidth = 0;                                 // 0: the drawing's; else centred on the origin
};

} // namespace VidorudIvode::HomeCustomization
