/*
 * Follows the attachments handler's add and remove events and keeps one light object per item ID.
 * An item's first light is fetched, parented to the place for its category and remembered; later
 * events only switch that object on and off.
 */
#include "game/people/body/AvatarLightsController.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/lights/LightSource.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/StylingItemLightController.h"

#include <algorithm>

namespace VidorudIvode {

void AvatarLightsController::LightData::Fields(engine::FieldVisitor& f)
{
    f("categories", categories);
    f("lightPosition", lightPosition);
}

void AvatarLightsController::Fields(engine::FieldVisitor& f)
{
    f("attachmentsHandler", attachmentsHandler);
    f("lightData", lightData);
}

void AvatarLightsController::Validate() { AutoSerializerItems::Fill(*this, attachmentsHandler); }

void AvatarLightsController::Created()
{
    attachmentsHandler->OnItemAdded.Add(this, &AvatarLightsController::OnItemAdded);
    attachmentsHandler->OnItemRemoved.Add(this, &AvatarLightsController::OnItemRemoved);
}

void AvatarLightsController::OnItemAdded(ItemBaseSO& item, bool)
{
    if (!item.Data().alwaysBright)
        return;
    // Indexing makes an empty entry even if no light is found below. It counts as no light, so the
    // next time the item is added the search runs again.
    engine::Ref<engine::Object>& light = activeLightSources[item.GetItemID()];
    if (light)
        return light->SetActive(true);
    // The first entry that lists the category wins, so the order of lightData matters when a
    // category appears twice.
    const auto place = std::ranges::find_if(
        lightData, [&](const LightData& data) { return std::ranges::count(data.categories, item.GetCategory()) > 0; });
    auto* source = place == lightData.end() ? nullptr : StylingItemLightController::GetCircleLightSource();
    if (!source)
        return;
    light = source->GetObject();
    light->SetParent(place->lightPosition.Get());
    // Set after parenting, so that zero means the place itself.
    TransformExtensions::SetLocalPosition(light->GetTransform(), {});
}

void AvatarLightsController::OnItemRemoved(ItemBaseSO& item)
{
    // Items that do not glow have no entry, and an entry may be empty; both are passed over.
    if (const auto light = activeLightSources.find(item.GetItemID());
        light != activeLightSources.end() && light->second)
        light->second->SetActive(false);
}

} // namespace VidorudIvode
