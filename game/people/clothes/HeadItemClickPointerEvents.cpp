#include "game/people/clothes/HeadItemClickPointerEvents.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "game/items/GlobalParams.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/Undressing.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"

#include <utility>

namespace VidorudIvode {

void HeadItemClickPointerEvents::Fields(engine::FieldVisitor& f)
{
    WornItemPointerEvents::Fields(f);
    f("savableAvatar", savableAvatar);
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

void HeadItemClickPointerEvents::SwitchedOff()
{
    press.reset();
    WornItemPointerEvents::SwitchedOff();
}

void HeadItemClickPointerEvents::PointerDown(const PointerEvent& event)
{
    if (press || !IsNearWornPiece(event.worldPoint.XY()))
        return ClickPointerEvents::PointerDown(event);
    press = event;
    longPress = StartRoutine(PullOffAfterLongPress());
}

void HeadItemClickPointerEvents::PointerUp(const PointerEvent& event)
{
    if (const auto tap = EndPress(event.finger))
        ClickPointerEvents::PointerDown(*tap);
    ClickPointerEvents::PointerUp(event);
}

void HeadItemClickPointerEvents::Drag(const PointerEvent& event)
{
    if (press && press->finger == event.finger)
        PullOff(event);
    else
        ClickPointerEvents::Drag(event);
}

engine::Routine HeadItemClickPointerEvents::PullOffAfterLongPress()
{
    co_await engine::Seconds(GlobalParams::Params().pickupThresholdDuration);
    PullOff(PointerEvent(*press));
}

void HeadItemClickPointerEvents::PullOff(const PointerEvent& event)
{
    const auto pressed = EndPress(event.finger);
    if (!TryPullOff(event, pressed->worldPoint.XY()))
        ClickPointerEvents::PointerDown(event);
}

std::optional<HeadItemClickPointerEvents::PointerEvent> HeadItemClickPointerEvents::EndPress(int finger)
{
    if (!press || press->finger != finger)
        return {};
    StopRoutine(longPress);
    return std::exchange(press, {});
}

const AttachmentsHandler* HeadItemClickPointerEvents::OutfitToPullFrom() const
{
    // In the avatar bar there is no room for the piece to land in.
    if (!savableAvatar || savableAvatar->StateController().State() == AvatarState::AvatarSelection ||
        (checkContainerForItems && itemsContainer->HasItemsInside()))
        return nullptr;
    return savableAvatar->GetAttachmentsHandler();
}

void HeadItemClickPointerEvents::TakeOff(const ItemBaseSO& worn, ItemDraggable& garment)
{
    FinishTakingOff(*savableAvatar, worn, garment);
}

} // namespace VidorudIvode
