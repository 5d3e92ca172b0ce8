/*
 * Keeps a flat box as wide as its item, from creation on and after each call of ApplyCorrectSize.
 */
#include "game/items/colliders/GroundCollider.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/GlobalParams.h"
#include "game/items/colliders/BoundsCollider.h"

namespace VidorudIvode {

void GroundCollider::Fields(engine::FieldVisitor& f)
{
    BoxColliderBase::Fields(f);
    f("boundsCollider", boundsCollider);
}

void GroundCollider::Validate()
{
    BoxColliderBase::Validate();
    // A reference that is already set is kept; the search only fills an empty one.
    if (!boundsCollider)
        boundsCollider = AutoSerializerItems::FindInItem<BoundsCollider>(*this);
    if (GetBoxCollider().Offset().Length() > 1e-5f)
        engine::LogError("[GroundCollider] collider shouldn't have any offset! {}", Name());
}

void GroundCollider::Created() { ApplyCorrectSize(); }

void GroundCollider::ApplyCorrectSize()
{
    // The division takes the pickup enlargement out again: a width of 3 at a multiplier of 1.5
    // gives 2. The height stays as it was.
    if (boundsCollider)
        GetBoxCollider().SetSize(
            {boundsCollider->GetSize(true).x / GlobalParams::Params().pickupScaleMult, GetBoxCollider().Size().y});
}

} // namespace VidorudIvode
