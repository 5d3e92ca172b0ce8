/*
 * Describes the looks of surfaces and translates between patterns, template names and asset paths.
 * The dictionary supplies the name and homeAreaType the folder; FindFaults builds its paths
 * through the same GetFullPath.
 */
#include "game/home/paint/RoomSurfaceProperties.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>

namespace VidorudIvode::HomeCustomization {

void RoomSurfaceProperties::Fields(engine::FieldVisitor& f)
{
    f("ColorPalette", Palette);
    f("Type", Type);
    f("TexturePatternType", TexturePatternType);
    f("DecorateAudio", DecorateAudio);
}

void HomeCustomizationPrefabReferences::Fields(engine::FieldVisitor& f)
{
    f("homeAreaType", homeAreaType);
    f("PrefabNameByTypeMap", prefabNameByTypeMap);
}

std::string HomeCustomizationPrefabReferences::GetName(TexturePattern pattern) const
{
    const std::string* name = prefabNameByTypeMap.Find(pattern);
    return name ? *name : std::string();
}

TexturePattern HomeCustomizationPrefabReferences::GetTypeByName(std::string_view name) const
{
    // Takes an unsigned char because std::tolower is undefined for negative values other than EOF.
    const auto lower = [](unsigned char c) { return std::tolower(c); };
    for (const auto& [pattern, known] : prefabNameByTypeMap)
        if (std::ranges::equal(known, name, {}, lower, lower))
            return pattern;
    return TexturePattern::None;
}

std::string HomeCustomizationPrefabReferences::GetFullPath(std::string_view name) const
{
    // "Brick" in HomeArea1 gives
    // "Assets/Prefabs/Item/HomeAreaItems/WallsFloors/HomeArea1/Brick.prefab". The name is not
    // checked, so an empty one still yields a path, ending in "/.prefab".
    return fmt::format("{}{}/{}{}", DIRECTORY_PATH, engine::NameOf(homeAreaType), name, FILE_EXTENSION_SUFFIX);
}

std::vector<std::string> HomeCustomizationPrefabReferences::FindFaults() const
{
    // Covers the patterns that have an entry; a pattern without one is not reported.
    std::vector<std::string> faults;
    for (const auto& [pattern, name] : prefabNameByTypeMap)
        if (!engine::Assets::Exists(GetFullPath(name)))
            faults.push_back(fmt::format("there is no template {}", GetFullPath(name)));
    return faults;
}

} // namespace VidorudIvode::HomeCustomization
