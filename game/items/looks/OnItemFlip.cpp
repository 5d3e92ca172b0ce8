/*
 * Detects when an item's mirroring changes and turns a part of it in response. Moving or switching
 * on asks for frames, and Update drops that request, compares the scale's sign with isFlipped and
 * raises OnFlip only on a change. ChangeRotationOnFlip listens to that event.
 */
#include "game/items/looks/OnItemFlip.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void OnItemFlip::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("checkParentScale", checkParentScale);
    f("OnFlip", OnFlip);
    f.Shown("isFlipped", isFlipped);
}

void OnItemFlip::Validate()
{
    if (!selfItem)
        selfItem = GetInParents<ItemBase>();
}

bool OnItemFlip::IsMirrored() const
{
    if (!selfItem)
        return false;
    // Only the local scale of the watched object counts, so mirroring further up goes unnoticed.
    // An item without a parent counts as unmirrored when the parent is watched.
    const engine::Object* watched = checkParentScale ? selfItem->GetObject().Parent() : &selfItem->GetObject();
    return watched && watched->GetTransform().LocalScale().x < 0;
}

void OnItemFlip::Update()
{
    SetFrames(false);
    GetTransform().World(); // a stale transform reports no further moves
    if (IsMirrored() == isFlipped)
        return;
    isFlipped = !isFlipped;
    OnFlip(isFlipped);
}

void ChangeRotationOnFlip::Fields(engine::FieldVisitor& f)
{
    f("onItemBaseFlip", onItemBaseFlip);
    f("itemToRotate", itemToRotate);
    f("flippedRotation", flippedRotation);
    f("originalRotation", originalRotation);
}

void ChangeRotationOnFlip::Created()
{
    if (onItemBaseFlip)
        onItemBaseFlip->OnFlip.Add(this, &ChangeRotationOnFlip::OnFlip);
}

void ChangeRotationOnFlip::OnFlip(bool isFlipped)
{
    if (itemToRotate)
        itemToRotate->GetTransform().SetLocalAngles(isFlipped ? flippedRotation : originalRotation);
}

} // namespace VidorudIvode
