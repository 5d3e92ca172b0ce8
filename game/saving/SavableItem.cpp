#include "game/saving/SavableItem.h"

#include "engine/reflection/Fields.h"
#include "game/core/DataManagerBase.h"
#include "game/core/WaitAndDo.h"
#include "game/placement/ItemsContainer.h"
#include "game/saving/SavableItemData.h"

namespace VidorudIvode {

void SavableStaticItem::Fields(engine::FieldVisitor& f) { f("id", id); }

const std::string& SavableStaticItem::InstanceID()
{
    if (id.empty())
        SetRandomItemID();
    return id;
}

void SavableStaticItem::SetRandomItemID()
{
    constexpr size_t kNameLength = 14;
    constexpr int kSuffixLength = 3;
    id = Name().substr(0, kNameLength) + "_" + RandomKeyGenerator::GetRandomKey(kSuffixLength);
}

bool SavableStaticItem::TryResetItemIDToNull()
{
    const bool hadId = HasItemID();
    id.clear();
    return hadId;
}

void SavableItem::Fields(engine::FieldVisitor& f)
{
    SavableStaticItem::Fields(f);
    f("prefabName", prefabName);
}

void SavableItem::Validate()
{
    if (GetObject().IsTemplate())
        prefabName = Name();
}

void SavableItem::DeleteRecord()
{
    if (HasItemID())
        DataManagerBase::DeleteDataFile<SavableItemData>(InstanceID(), "DraggableItems");
}

void SavableAvatar::Fields(engine::FieldVisitor& f)
{
    SavableItem::Fields(f);
    f("avatarAgeCategory", avatarAgeCategory);
}

SavablePositionData::SavablePositionData(const engine::Transform& transform, ItemsContainer* container)
    : itemsContainer(container), position(transform.Position()), localPosition(transform.LocalPosition())
{
}

} // namespace VidorudIvode
