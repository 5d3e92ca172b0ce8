/*
 * Hands each member of four small data records to a field visitor under a text name, one line per
 * member. The visitor learns of a member only through its line here, so a member added to a record
 * stays unknown to it until it is listed too.
 */
#include "game/people/animation/data/AnimationSideData.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/people/animation/data/LinkedItemsDataSO.h"
#include "game/placement/PlacementCurves.h"

namespace VidorudIvode {

void ThrowData::Fields(engine::FieldVisitor& f)
{
    f("ThrowCurvature", ThrowCurvature);
    f("MinDistance", MinDistance);
    f("MaxDistance", MaxDistance);
    f("Speed", Speed);
    f("ThrowItemFromHand", ThrowItemFromHand);
    f("ThrowAudioClip", ThrowAudioClip);
}

void SkeletonPartData::Fields(engine::FieldVisitor& f)
{
    f("PartName", PartName);
    f("Action", Action);
    f("SortAtRoot", SortAtRoot);
}

void LinkedItemsData::Fields(engine::FieldVisitor& f)
{
    f("ItemsDataSO", ItemsDataSO);
    f("AnimateBodyPart", AnimateBodyPart);
    f("ShouldRestoreOriginalItem", ShouldRestoreOriginalItem);
}

void CustomIconBounds::Fields(engine::FieldVisitor& f)
{
    f("Left", Left);
    f("Right", Right);
    f("Top", Top);
    f("Bottom", Bottom);
}

} // namespace VidorudIvode
