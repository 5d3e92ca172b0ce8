/*
 * Stores with an avatar's record who was holding it, as JSON under one fixed key. For saving, the
 * parent id is found by going from the current container up to the SavableStaticContainer that
 * owns it. Of and AddTo read and write the same entry directly in a record, without the component.
 */
#include "game/people/bar/AvatarParentDataSavableComponent.h"

#include "engine/reflection/Fields.h"
#include "engine/reflection/Records.h"
#include "game/items/looks/OrderController.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableStaticContainer.h"

#include <optional>
#include <string>

namespace VidorudIvode {

namespace {
// Part of the save format: under another key, Of would find no entry in existing records.
constexpr const char* kRecordKey = "AvatarParentDataSavableComponent";
}

void AvatarParentData::Fields(engine::FieldVisitor& f)
{
    f("parentID", parentID);
    f("isInAvatarSelection", isInAvatarSelection);
}

std::optional<AvatarParentData> AvatarParentData::Of(const SavableItemData& avatar)
{
    const std::string* json = avatar.componentsData.Find(kRecordKey);
    if (!json)
        return {};
    AvatarParentData parent;
    // An entry that can't be parsed gives default data, not nullopt, so callers see an avatar that
    // nothing held. A fresh object is returned because the failed parse may have touched the
    // first.
    return engine::FromJson(*json, parent) ? parent : AvatarParentData();
}

void AvatarParentData::AddTo(SavableItemData& record) const
{
    record.SetComponentJSON(kRecordKey, engine::ToJson(*this));
}

void AvatarParentDataSavableComponent::Fields(engine::FieldVisitor& f) { f("orderController", orderController); }

void AvatarParentDataSavableComponent::Validate()
{
    if (!orderController)
        orderController = GetInParents<OrderController>();
}

// Both an avatar outside any container and a container without a savable holder give the empty id.
std::string AvatarParentDataSavableComponent::ParentID() const
{
    const ItemsContainer* container = orderController->CurrentContainer();
    auto* holder = container ? container->GetInParents<SavableStaticContainer>() : nullptr;
    return holder ? holder->InstanceID() : std::string();
}

bool AvatarParentDataSavableComponent::IsParentInsideAvatarSelection() const
{
    return AvatarsDataController::IsAvatarInsideAvatarSelection(ParentID());
}

} // namespace VidorudIvode
