#include "game/items/actions/ActionOnPlaceDropAvatar.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void ActionOnPlaceDropAvatar::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("containers", containers);
    f("hasWhitelist", hasWhitelist);
    f("whitelist", whitelist);
}

bool ActionOnPlaceDropAvatar::IsWhitelisted(ItemBase& receiver) const
{
    return hasWhitelist && whitelist && whitelist->IsMatchingID(receiver);
}

bool ActionOnPlaceDropAvatar::CanAddAvatar() const
{
    const ItemsContainer* container = selfItem->GetParentContainer();
    return !container || (container->SelfItem() && IsWhitelisted(*container->SelfItem()));
}

void ActionOnPlaceDropAvatar::TryDropAvatar(ItemBase& receiver)
{
    if (IsWhitelisted(receiver))
        return;
    for (ItemBase* closed : {selfItem.Get(), &receiver})
        closed->AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    for (const Ref<ItemsContainer>& container : containers) {
        if (!container) {
            engine::LogWarning("Container is null in {}", Name());
            continue;
        }
        for (const Ref<ItemBase>& item : container->GetItemsCopy())
            if (item && item->IsAvatar())
                Drop(*item);
    }
    for (ItemBase* closed : {selfItem.Get(), &receiver})
        closed->RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

void ActionOnPlaceDropAvatar::Drop(ItemBase& avatar) const
{
    const ItemsContainer* container = selfItem->GetParentContainer();
    const engine::Transform& to = container ? container->GetTransform() : selfItem->GetTransform();
    if (auto* draggable = avatar.As<ItemDraggable>())
        draggable->FindPlacementAtTargetPos(avatar.GetTransform().Position().XY(), to.Position().XY());
    // TODO(avatar-bar): stop the PoseLower track; DropAvatarIfPlacedOnOtherAvatarChain drops avatars the same way
}

} // namespace VidorudIvode
