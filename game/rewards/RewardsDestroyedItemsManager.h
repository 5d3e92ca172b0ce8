#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace VidorudIvode {
class StorageClosetController;
}

namespace RewardsStation {

class RewardsCannon;

/// Gifts are never lost: those that were thrown away, or went with a reset, come back in the station's closets.
class RewardsDestroyedItemsManager final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

    /// Moves the gifts that have lain on the landing platforms since the room was entered into the closets.
    void ClearPlatforms(const RewardsCannon& cannon);

private:
    using Items = std::vector<VidorudIvode::ItemDraggable*>;

    void OnItemsLoaded();
    void TryLoadingDestroyedItems();
    /// Once no shelf has room, a toy takes the place of an older one of its kind.
    bool TryReplacingOlder(VidorudIvode::ItemDraggable& item) const;
    void PlaceItemsToStorage(Items itemsToPlace);
    /// The first that fits beside the last one placed; else the widest, on the next shelf.
    Items::const_iterator FindBestFittingItem(const Items& itemsToPlace);
    void MoveToNextStorageUnit();
    VidorudIvode::StorageClosetController& CurrentCloset() const { return *storageControllers[storageControllerIndex]; }

    std::vector<engine::Ref<VidorudIvode::StorageClosetController>> storageControllers; // in filling order
    float placementOffset = 0.1f;

    std::vector<std::pair<engine::Ref<VidorudIvode::ItemDraggable>, engine::Vec2>> placesOnEntry; // of loose gifts
    size_t storageControllerIndex = 0;
    std::optional<float> lastRightEdge; // none on a new shelf
};

} // namespace RewardsStation
