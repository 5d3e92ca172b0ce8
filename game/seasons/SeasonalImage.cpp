/*
 * Swaps an image's sprite for its autumn or winter version, at start and again at each scene
 * change, because the image stays while the date or the setting may change.
 */
#include "game/seasons/SeasonalImage.h"

#include "engine/assets/Assets.h"
#include "engine/ui/UiImage.h"
#include "game/scenes/ScenesManagement.h"
#include "game/seasons/SeasonalEventManager.h"

#include <fmt/format.h>

namespace VidorudIvode {

engine::Sprite* PictureIn(SeasonalEvent season, const engine::Sprite& picture)
{
    const std::string path = fmt::format("{}.{}", picture.Path(), engine::NameOf(season));
    return engine::Assets::Exists(path) ? engine::Assets::Find<engine::Sprite>(path) : nullptr;
}

void SeasonalImage::Started()
{
    ShowSeason();
    if (auto* scenes = ScenesManagement::Instance())
        scenes->OnSceneChange.Add(this, [this](SceneNames, SceneNames) { ShowSeason(); });
}

void SeasonalImage::ShowSeason()
{
    auto& image = *Get<engine::UiImage>();
    // Cleared first, so that last season's picture does not stay when the setting is off or no
    // season is on.
    image.SetOverrideSprite(nullptr);
    const auto* seasons = SeasonalEventManager::Instance();
    if (!seasons || !SeasonalEventManager::AreDecorationsEnabled())
        return;
    // If both seasons are on, Winter is set last and wins, even with null for a picture that has
    // no winter version.
    for (const SeasonalEvent season : {SeasonalEvent::Autumn, SeasonalEvent::Winter})
        if (seasons->IsEventActive(season))
            image.SetOverrideSprite(PictureIn(season, *image.GetSprite()));
}

} // namespace VidorudIvode
