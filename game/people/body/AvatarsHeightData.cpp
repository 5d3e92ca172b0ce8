#include "game/people/body/AvatarsHeightData.h"

#include "engine/reflection/Fields.h"

#include <algorithm>

namespace VidorudIvode {

void AvatarsHeightData::AvatarHeightData::Fields(engine::FieldVisitor& f)
{
    f("alphaValue", alphaValue);
    f("avatarID", avatarID);
}

void AvatarsHeightData::Fields(engine::FieldVisitor& f) { f("avatarsHeightData", avatarsHeightData); }

const AvatarsHeightData::AvatarHeightData* AvatarsHeightData::Find(const std::string& avatarID) const
{
    const auto entry = std::ranges::find(avatarsHeightData, avatarID, &AvatarHeightData::avatarID);
    return entry == avatarsHeightData.end() ? nullptr : &*entry;
}

void AvatarsHeightData::AddAvatarHeightData(float alphaValue, const std::string& avatarID)
{
    if (const AvatarHeightData* known = Find(avatarID))
        const_cast<AvatarHeightData*>(known)->alphaValue = alphaValue;
    else
        avatarsHeightData.push_back({alphaValue, avatarID});
}

float AvatarsHeightData::GetAvatarHeightValue(const std::string& avatarID) const
{
    const AvatarHeightData* entry = Find(avatarID);
    return entry ? entry->alphaValue : 0;
}

} // namespace VidorudIvode
