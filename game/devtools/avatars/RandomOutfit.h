#pragma once

#include "game/widgets/buttons/SpriteButton.h"

namespace VidorudIvode {

class AttachmentsHandler;

/// A silent button in the world that dresses a figure at random. A figure that wears nothing gets the default outfit.
class RandomOutfit final : public SpriteButton {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void PointerClick(const engine::PointerEvent& event) override;

private:
    engine::Routine DressWhenLoaded();

    engine::Ref<AttachmentsHandler> attachmentsHandler;
};

} // namespace VidorudIvode
