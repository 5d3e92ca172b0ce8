#pragma once

#include "engine/scene/Component.h"

namespace engine {

class Painter;
class Renderer;

/// A circular mask that affects only the renderers below its parent whose mask mode is Inside; those
/// ignore all SpriteMasks. While it is switched off they show nothing. It clips triangles, so it needs
/// no stencil pass.
class RoundMask final : public Component {
public:
    /// The mask that applies to the renderer, or null.
    static const RoundMask* Of(const Renderer& renderer);
    void DrawInside(const Renderer& renderer, Painter& painter) const;

    void Fields(FieldVisitor& f) override;
    void SwitchedOn() override { RedrawMasked(); }
    void SwitchedOff() override { RedrawMasked(); }
    void Moved() override { RedrawMasked(); }

private:
    void RedrawMasked() const;

    float radius = 0.5f; // at scale 1
};

} // namespace engine
