/*
 * Paints a pattern and reveals it through a mask that grows from a point. SetupForPreview takes
 * the mask from MainFactory and has to come before StartPaintPreview, which uses it untested;
 * DisableMask gives it back. The mask mode of the renderers is separate state: setup limits
 * drawing to the inside of the mask, and ApplyPaint lifts that limit. DisableMask does not, so a
 * surface that is to stay visible needs ApplyPaint too.
 */
#include "game/home/paint/CustomizableSurfaceBase.h"

#include "engine/reflection/Fields.h"
#include "engine/render/RoundMask.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Tween.h"
#include "game/core/MainFactory.h"
#include "game/home/paint/RoomSurfaceProperties.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

using engine::Object;
using engine::Ref;
using engine::Renderer;
using engine::SpriteRenderer;
using engine::Tween;

namespace VidorudIvode::HomeCustomization {

void CustomizableSurfaceBase::Fields(engine::FieldVisitor& f)
{
    f("paintableSurfaces", paintableSurfaces.groups);
    f("trims", trims);
    f("maskPrefab", maskPrefab);
    f.Shown("currentSurfaceProperties", currentSurfaceProperties);
}

// Renderers that are listed already are skipped, so repeated validation adds no duplicates.
void CustomizableSurfaceBase::Validate() { paintableSurfaces.AddByName(GetObject()); }

void CustomizableSurfaceBase::SetSurfaceProperties(RoomSurfaceProperties* look) { currentSurfaceProperties = look; }

void CustomizableSurfaceBase::FitTo(engine::Vec2 size)
{
    // On a surface of 4 by 3, a trim 0.3 high becomes 4 by 0.3, while other sprites become 4 by 3.
    for (SpriteRenderer* sprite : GetAllInChildren<SpriteRenderer>(true))
        sprite->SetSize({size.x, std::ranges::count(trims, Ref(sprite)) > 0 ? sprite->Size().y : size.y});
}

void CustomizableSurfaceBase::SetupForPreview(const ColorPalette& palette)
{
    SetPaint(palette);
    activeMask = MainFactory::Instance()->GetPrefabProduct(*maskPrefab);
    Object& mask = activeMask->GetObject();
    mask.SetParent(&GetObject(), Object::Place::KeepLocal);
    mask.GetTransform().SetLocalScale({0, 0, 0});
    for (Renderer* renderer : paintableSurfaces.Renderers())
        renderer->SetMaskMode(engine::MaskMode::Inside);
}

void CustomizableSurfaceBase::StartPaintPreview(engine::Vec3 startPos)
{
    Object& mask = activeMask->GetObject();
    mask.GetTransform().SetPosition(startPos);
    mask.SetActive(true);
    const float scale = GetMaskTweenScale(startPos);
    Tween::Scale(mask, {scale, scale, scale}, kGrowthSeconds)
        .Ease(engine::Ease::OutCubic)
        .OnComplete([self = Ref(this)] {
            // The surface may be gone when the growth ends, so the reference is tested first. The
            // flag is set before the event so that listeners already see the preview as applied.
            if (self) {
                self->isPreviewApplied = true;
                self->onMaskScaleFinish();
            }
        });
}

/// A sprite counts with its full width to either side; narrow surfaces get extra for their height.
float CustomizableSurfaceBase::GetMaskTweenScale(engine::Vec3 startPos) const
{
    // The range starts inverted. With no renderers the width comes out negative and the result is
    // 0.
    float minX = std::numeric_limits<float>::max(), maxX = std::numeric_limits<float>::lowest();
    for (const Renderer* renderer : paintableSurfaces.Renderers()) {
        const float x = renderer->GetTransform().Position().x, width = renderer->Bounds().Width();
        minX = std::min(minX, x - width);
        maxX = std::max(maxX, x + width);
    }
    const float width = maxX - minX;
    // One renderer at x 0 with width 10 spans -10 to 10, so the width is 20. Starting at x 5 gives
    // 20 + 5 + 150 / 20 = 32.5. The test also keeps a width of zero out of the division.
    return width > 0 ? width + std::abs(startPos.x - (minX + maxX) / 2) + SCALE_FACTOR / width : 0;
}

void CustomizableSurfaceBase::ApplyPaint()
{
    for (Renderer* renderer : paintableSurfaces.Renderers())
        renderer->SetMaskMode(engine::MaskMode::None);
}

void CustomizableSurfaceBase::DisableMask()
{
    isPreviewApplied = false;
    if (!activeMask)
        return;
    // Emptying activeMask first makes a second call return early, so the mask is not given back
    // twice.
    Object& mask = std::exchange(activeMask, nullptr)->GetObject();
    // A growth still running would go on scaling a mask that another surface may have taken from
    // the pool.
    Tween::CancelAll(mask);
    mask.SetActive(false);
    mask.GetTransform().SetLocalScale({0, 0, 0});
    mask.SetParent(&MainFactory::Instance()->GetObject(), Object::Place::KeepLocal); // it outlives this visual
    MainFactory::Instance()->MakePrefabProductFree(mask);
}

} // namespace VidorudIvode::HomeCustomization
