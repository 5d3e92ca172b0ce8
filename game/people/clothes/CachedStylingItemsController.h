#pragma once

#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"
#include "game/people/outfits/Forward.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Sprite;
}

namespace VidorudIvode {

class AnimationData;

/// The loose garment that was made to draw the icon of a worn piece. It is inactive, and not saved with the room.
struct CachedStylingItem {
    std::string itemID;
    std::string avatarID;
    engine::Ref<ItemDraggable> itemDraggable;
    std::shared_ptr<engine::Sprite> capturedSprite;
};

/// Keeps those garments, so that each icon is drawn once and taking the piece off needs no new object.
class CachedStylingItemsController final : public MonoSingleton<CachedStylingItemsController> {
public:
    /// Valid until the next call. Entries whose garment was destroyed are dropped.
    CachedStylingItem* TryGetCachedItem(std::string_view dressUpItemID, std::string_view avatarID);
    /// Hides the garment. The animation, unless null or with a predefined icon, takes the sprite as its icon.
    void AddCachedItem(CachedStylingItem entry, AnimationData* animation);

    /// Removes a worn piece's entry and returns its garment, shown and rebuilt in the piece's current colours. Null
    /// without an entry.
    ItemDraggable* TakeCachedItem(const ItemBaseSO& worn, std::string_view avatarID);

private:
    std::vector<CachedStylingItem> cachedStylingItems;
};

} // namespace VidorudIvode
