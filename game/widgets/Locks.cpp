/*
 * Holds objects in place against whatever else moves them. The locks compare the current value
 * with the wanted one on every update and write only when they differ, while PositionInCameraView
 * places its object once at the start and again whenever SetPosition is called.
 */
#include "game/widgets/Locks.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "game/core/TransformExtensions.h"

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

void LockAnchors::Fields(engine::FieldVisitor& f) { f("targetRectTransform", targetRectTransform); }

void LockAnchors::Validate()
{
    if (!targetRectTransform)
        targetRectTransform = Get<engine::UiRect>();
}

void LockAnchors::Started()
{
    if (!targetRectTransform)
        return;
    // Whatever the rectangle looks like at this point becomes the locked layout, so intended
    // changes must be made earlier.
    initialAnchorMin = targetRectTransform->AnchorMin();
    initialAnchorMax = targetRectTransform->AnchorMax();
    initialOffsetMin = targetRectTransform->OffsetMin();
    initialOffsetMax = targetRectTransform->OffsetMax();
}

void LockAnchors::Update()
{
    if (!targetRectTransform)
        return;
    engine::UiRect& rect = *targetRectTransform;
    if (rect.AnchorMin() != initialAnchorMin || rect.AnchorMax() != initialAnchorMax)
        rect.SetAnchors(initialAnchorMin, initialAnchorMax);
    if (rect.OffsetMin() != initialOffsetMin || rect.OffsetMax() != initialOffsetMax)
        rect.SetOffsets(initialOffsetMin, initialOffsetMax);
}

void LockPosition::Fields(engine::FieldVisitor& f) { f("initialPosition", initialPosition); }

void LockPosition::Update()
{
    // The place comes from the field, not from where the object stood at the start.
    if (GetTransform().Position() != initialPosition)
        GetTransform().SetPosition(initialPosition);
}

void NoRotationApplier::LateUpdate()
{
    if (GetTransform().Angles() != Vec3())
        GetTransform().SetAngles({});
}

void PositionInCameraView::Fields(engine::FieldVisitor& f)
{
    f("positionType", positionType);
    f("anchorPointX", anchorPointX);
    f("anchorPointY", anchorPointY);
}

void PositionInCameraView::SetPosition()
{
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera)
        return;
    // Indexed by the value of PositionType, so the order must match the enum. Viewport y grows
    // upwards, which puts the top corners at 1.
    static constexpr Vec2 corners[] = {{0.5f, 0.5f}, {0, 1}, {1, 1}, {0, 0}, {1, 0}};
    const Vec2 corner = corners[static_cast<int>(positionType)];
    // Points from a corner to the opposite one and is zero for the centre, where insets therefore
    // have no effect. TopRight with insets 0.1 and 0.2 gives (1, 1) + (-0.1, -0.2) = (0.9, 0.8).
    const Vec2 inwards = Vec2{1, 1} - corner * 2;
    const Vec2 inset{engine::Clamp01(anchorPointX), engine::Clamp01(anchorPointY)};
    const Vec3 place = camera->ViewportToWorld(corner + inwards * inset);
    GetTransform().SetPosition(place.WithZ(GetTransform().Position().z));
}

} // namespace VidorudIvode
