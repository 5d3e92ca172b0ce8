/*
 * Keeps a list of avatar heights by ID and draws random adults from it. Lookups and updates share
 * a linear search.
 */
#include "game/people/body/AvatarsHeightData.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/people/creation/AvatarHeightController.h"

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
    // A known ID is overwritten, so that adding through here keeps one entry per avatar. The cast
    // is sound because this method is not const and the list is its own.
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

AvatarsHeightData::AvatarHeightData AvatarsHeightData::GetRandomAvatarID(bool removeFromList)
{
    // This filter runs whatever removeFromList says: heights 0.4, 1.5 and 2 leave just 0.4 in the
    // list for later calls too.
    std::erase_if(avatarsHeightData, [](const AvatarHeightData& entry) {
        return entry.alphaValue >= AvatarHeightController::TODDLER_SLIDER_VALUE;
    });
    if (avatarsHeightData.empty())
        return {};
    const auto picked =
        avatarsHeightData.begin() + engine::Random::Whole(0, static_cast<int>(avatarsHeightData.size()));
    // Copied before the erase, which invalidates the iterator.
    AvatarHeightData entry = *picked;
    if (removeFromList)
        avatarsHeightData.erase(picked);
    return entry;
}

} // namespace VidorudIvode
