#pragma once

#include "engine/core/Lists.h"
#include "engine/skeleton/Skin.h"
#include "game/people/outfits/catalogue/Category.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace VidorudIvode {

/// Skins that an animation lays over the outfit, and the worn categories that it hides meanwhile.
struct AnimationSkinsData {
    std::vector<std::shared_ptr<const engine::Skin>> skins;
    std::vector<Category> ExcludedSkinsList;

    bool HasSkin(std::string_view name) const
    {
        return std::ranges::find(skins, name, &engine::Skin::Name) != skins.end();
    }
    bool Excludes(Category category) const
    {
        return std::ranges::find(ExcludedSkinsList, category) != ExcludedSkinsList.end();
    }

    /// False for null.
    bool AddSkin(const std::shared_ptr<const engine::Skin>& skin)
    {
        if (skin)
            engine::AddOnce(skins, skin);
        return skin != nullptr;
    }
    void RemoveSkinByName(std::string_view name)
    {
        if (const auto found = std::ranges::find(skins, name, &engine::Skin::Name); found != skins.end())
            skins.erase(found);
    }
};

} // namespace VidorudIvode
