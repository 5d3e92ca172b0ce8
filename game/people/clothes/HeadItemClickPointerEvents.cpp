#include "game/people/clothes/HeadItemClickPointerEvents.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/Undressing.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

void HeadItemClickPointerEvents::CategoriesPosition::Fields(engine::FieldVisitor& f)
{
    f("category", category);
    f("transform", transform);
}

void HeadItemClickPointerEvents::Fields(engine::FieldVisitor& f)
{
    ClickPointerEvents::Fields(f);
    f("savableAvatar", savableAvatar);
    f("categoriesPositions", categoriesPositions);
    f("checkContainerForItems", checkContainerForItems);
    f("itemsContainer", itemsContainer);
    f("toggleCollider", toggleCollider);
}

void HeadItemClickPointerEvents::Validate() { savableAvatar = GetInParents<SavableAvatar>(); }

void HeadItemClickPointerEvents::Created()
{
    if (!checkContainerForItems || !savableAvatar)
        return;
    const auto update = [this](auto&&...) { UpdateCollider(); };
    itemsContainer->OnItemPlaced.Add(this, update);
    itemsContainer->OnItemRemoved.Add(this, update);
    savableAvatar->GetAttachmentsHandler()->OnItemAdded.Add(this, update);
    savableAvatar->GetAttachmentsHandler()->OnItemRemoved.Add(this, update);
}

void HeadItemClickPointerEvents::UpdateCollider()
{
    if (checkContainerForItems && savableAvatar)
        toggleCollider->SetEnabled(!itemsContainer->HasItemsInside() &&
                                   savableAvatar->GetAttachmentsHandler()->IsItemSelected(Category::Gloves));
}

void HeadItemClickPointerEvents::PointerDown(const PointerEvent& event)
{
    if (!TryPullOff(event))
        ClickPointerEvents::PointerDown(event);
}

bool HeadItemClickPointerEvents::TryPullOff(const PointerEvent& event)
{
    // In the avatar bar there is no room for the piece to land in.
    if (BlockPointerEvents || !savableAvatar ||
        savableAvatar->StateController().State() == AvatarState::AvatarSelection ||
        (checkContainerForItems && itemsContainer->HasItemsInside()))
        return false;
    const Vec2 finger = event.worldPoint.XY();
    std::ranges::stable_sort(categoriesPositions, {}, [finger](const CategoriesPosition& entry) {
        return (entry.transform->GetTransform().Position().XY() - finger).Length();
    });
    for (const CategoriesPosition& entry : categoriesPositions) {
        if (entry.category == Category::Ignore)
            break;
        const ItemBaseSO* worn = savableAvatar->GetAttachmentsHandler()->GetDressUpItem(entry.category);
        ItemDraggable* garment = worn ? SavableItemLoader::SpawnItemDraggable({finger, 0}, *worn) : nullptr;
        if (!garment)
            continue;
        garment->GetTransform().SetPosition({finger - Vec2(0, garment->GetBoundsCollider()->GetHalfHeight(true)), 0});
        FinishTakingOff(*savableAvatar, *worn, *garment);
        HandTouchTo(*garment, event); // so the avatar neither turns nor follows
        return true;
    }
    return false;
}

} // namespace VidorudIvode
