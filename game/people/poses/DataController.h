#pragma once

#include "game/core/MonoSingleton.h"
#include "game/people/poses/Forward.h"

#include <map>
#include <string>

namespace InfluencerMode {

/// The category that was open last for each avatar. Lives with the scene and is never saved.
class DataController final : public VidorudIvode::MonoSingleton<DataController> {
public:
    CategoryType GetLastOpenedCategory(const std::string& avatarID) const
    {
        const auto found = lastOpenedCategories.find(avatarID);
        return found == lastOpenedCategories.end() ? CategoryType::Emote : found->second;
    }
    /// False when none is stored.
    bool IsSameCategory(CategoryType type, const std::string& avatarID) const
    {
        return lastOpenedCategories.contains(avatarID) && GetLastOpenedCategory(avatarID) == type;
    }
    void SetLastOpenedCategory(const std::string& avatarID, CategoryType type)
    {
        lastOpenedCategories[avatarID] = type;
    }

private:
    std::map<std::string, CategoryType> lastOpenedCategories;
};

} // namespace InfluencerMode
