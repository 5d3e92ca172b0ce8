/*
 * Switches the head's polygon collider between two outlines, depending on what is worn. Adding an
 * item of a wide category selects the custom points; removing one goes back to the default points
 * unless another wide category is still in use. The choice is saved as a single flag, and
 * restoring it goes through the same SetCustomBounds as the item events.
 */
#include "game/people/body/CustomHeadBounds.h"

#include "engine/physics/PolygonCollider.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr Category kWideCategories[] = {Category::Hat, Category::Head_Accessories, Category::Face_Mask};

bool IsWide(const ItemBaseSO& item) { return std::ranges::count(kWideCategories, item.GetCategory()) > 0; }

} // namespace

void CustomHeadBounds::Fields(engine::FieldVisitor& f)
{
    f("polygonCollider", polygonCollider);
    f("defaultPoints", defaultPoints);
    f("customPoints", customPoints);
    f("attachmentsHandler", attachmentsHandler);
    f.Shown("isCustomBounds", isCustomBounds);
}

void CustomHeadBounds::Validate()
{
    if (!polygonCollider)
        polygonCollider = Get<engine::PolygonCollider>();
    // Only an empty list is filled, so points entered or captured earlier are kept.
    if (polygonCollider && defaultPoints.empty())
        defaultPoints = polygonCollider->Points();
    AutoSerializerItems::Fill(*this, attachmentsHandler);
}

void CustomHeadBounds::Created()
{
    attachmentsHandler->OnItemAdded.Add(this, &CustomHeadBounds::OnItemAdded);
    attachmentsHandler->OnItemRemoved.Add(this, &CustomHeadBounds::OnItemRemoved);
}

void CustomHeadBounds::OnItemAdded(ItemBaseSO& item, bool)
{
    if (IsWide(item))
        SetCustomBounds(true);
}

void CustomHeadBounds::OnItemRemoved(ItemBaseSO& item)
{
    if (IsWide(item))
        SetCustomBounds(std::ranges::any_of(kWideCategories, [&](Category other) {
            // The removed item's own category is left out, so it does not matter whether the
            // handler still counts it as selected. Taking off a hat while a mask is on keeps the
            // custom outline.
            return other != item.GetCategory() && attachmentsHandler->IsItemSelected(other);
        }));
}

void CustomHeadBounds::SetCustomBounds(bool on)
{
    isCustomBounds = on;
    polygonCollider->SetPoints(on ? customPoints : defaultPoints);
}

void CustomHeadBounds::Restore(const CustomBoundsData& record) { SetCustomBounds(record.isCustomBounds); }

CustomBoundsData CustomHeadBounds::State() const { return {isCustomBounds}; }

} // namespace VidorudIvode
