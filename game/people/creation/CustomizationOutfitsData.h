#pragma once

#include "game/people/outfits/Forward.h"

#include <memory>
#include <optional>
#include <vector>

namespace VidorudIvode {

/// An outfit and a height to return to. The worn records are shared with the outfit engine.
struct OutfitData {
    std::vector<std::shared_ptr<SkinData>> SkinsData;
    float HeightValue = 0;
};

/// The undo stack of the dress-up screen.
class CustomizationOutfitsData {
public:
    /// Pushes the outfit with the current height. Does nothing outside the screen.
    static void SaveOutfits(const std::vector<std::shared_ptr<SkinData>>& skinsData, bool setModified);
    /// Pops the last entry.
    static std::optional<OutfitData> GetOutfits();
    static void ClearLastOutfit();
    static bool OutfitsEmpty();

    static bool IsModified();
    static void SetModified(bool isModified);
    /// The avatar had no saved outfit when the screen opened.
    static bool IsNewAvatar();
    static void SetNewAvatar(bool isNew);
};

} // namespace VidorudIvode
