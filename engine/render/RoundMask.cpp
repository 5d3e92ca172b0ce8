#include "engine/render/RoundMask.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "engine/ui/ScopedPainter.h"

#include <array>
#include <cmath>

namespace engine {

namespace {
constexpr size_t kCorners = 48;
}

void RoundMask::Fields(FieldVisitor& f) { f("radius", radius); }

const RoundMask* RoundMask::Of(const Renderer& renderer)
{
    if (renderer.GetMaskMode() != MaskMode::Inside)
        return nullptr;
    // A mask at the top of the scene has no parent, and so masks nothing.
    for (const Object* at = &renderer.GetObject(); at; at = at->Parent())
        for (const Object* child : at->Children())
            if (const auto* mask = child->Get<RoundMask>())
                return mask;
    return nullptr;
}

void RoundMask::DrawInside(const Renderer& renderer, Painter& painter) const
{
    if (!IsOn())
        return;
    std::array<Vec2, kCorners> outline;
    for (size_t i = 0; i < kCorners; ++i) {
        const float angle = 2 * kPi * static_cast<float>(i) / kCorners;
        outline[i] = GetTransform().World().Point(Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    DrawScope scope;
    scope.KeepInside(outline);
    ScopedPainter clipped(painter, scope);
    renderer.Draw(clipped);
}

void RoundMask::RedrawMasked() const
{
    if (const Object* parent = GetObject().Parent())
        for (Renderer* renderer : parent->GetAllInChildren<Renderer>())
            if (renderer->GetMaskMode() == MaskMode::Inside)
                renderer->Redraw();
}

} // namespace engine
