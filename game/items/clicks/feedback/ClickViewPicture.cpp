/*
 * Opens a canvas on a tap while its visual part grows from nothing to its normal size. Cancelling
 * stops the growth but leaves the canvas open.
 */
#include "game/items/clicks/feedback/ClickViewPicture.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"

namespace VidorudIvode {

void ClickViewPicture::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("viewCanvas", viewCanvas);
    f("visualObj", visualObj);
    f("scaleDuration", scaleDuration);
}

void ClickViewPicture::Validate()
{
    const engine::Object* parent = GetObject().Parent();
    if (viewCanvas && viewCanvas->IsActiveItself())
        engine::LogError("viewCanvas was left turned on. Disable the canvas on {}!", parent ? parent->Name() : Name());
}

void ClickViewPicture::CancelClickAction() { engine::Tween::Cancel(scaleTweenId); }

void ClickViewPicture::ExecuteClickAction()
{
    // The scale is read on the first tap only. Later the object may be part of the way through a
    // cancelled growth, and that size would become the new target.
    if (!originalScale)
        originalScale = visualObj->GetTransform().LocalScale();
    // Shrinking comes before the canvas is turned on, so the picture does not show at full size
    // first.
    visualObj->GetTransform().SetLocalScale({});
    engine::Tween::Cancel(scaleTweenId);
    scaleTweenId = engine::Tween::Scale(*visualObj, *originalScale, scaleDuration);
    viewCanvas->SetActive(true);
}

} // namespace VidorudIvode
