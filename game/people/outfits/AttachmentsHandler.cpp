#include "game/people/outfits/AttachmentsHandler.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/Skin.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/outfits/DressUpDataBinarySerializer.h"

namespace VidorudIvode {

void AttachmentsHandler::Fields(engine::FieldVisitor& f) { f("skeleton", skeleton); }

void AttachmentsHandler::Validate()
{
    if (!skeleton)
        skeleton = AutoSerializerItems::FindInItem<engine::Skeleton>(*this);
}

void AttachmentsHandler::LoadAvatar(const std::string& avatarID)
{
    for (const DressUpItemData& item : DressUpDataBinarySerializer::LoadDataAll(avatarID))
        if (item.category == Category::NPC)
            skeleton->SetSkin(item.itemID);
}

std::vector<DressUpItemData> AttachmentsHandler::GetItems() const
{
    const engine::Skin* skin = skeleton->GetSkin();
    return skin ? std::vector{DressUpItemData{skin->Name(), Category::NPC, {}}} : std::vector<DressUpItemData>();
}

} // namespace VidorudIvode
