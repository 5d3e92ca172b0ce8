#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/shops/conveyor/BeltLines.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

class ConveyorController;
class PlacementInLine;
class StoragePageIndicator;

/// One shelf of a storage closet.
struct StoragePageData {
    engine::Ref<PlacementInLine> placement;
    std::optional<engine::Vec3> initialPos; // local; noted before its first slide

    ItemsContainer& Container() const;
    bool HasItems() const;
    /// The length that its items leave free; negative once they overlap.
    float Room() const;
    void SetState(bool isShown, bool acceptsDrops) const;
    /// Relative to where it rests.
    void MoveTo(float offsetX);

    void Fields(engine::FieldVisitor& f);
};

struct StorageSaveData {
    int activePage = 0;
    std::vector<std::string> putAway; // ids of the gifts that nobody but the game has put here, the oldest first

    void Fields(engine::FieldVisitor& f)
    {
        f("activePage", activePage);
        f("putAway", putAway);
    }
};

/// A closet that shows one of its shelves at a time, and slides to the others. Filled pages come first,
/// and one empty page can always be reached behind them.
class StorageClosetController final : public engine::Component, public SavableComponent<StorageSaveData> {
public:
    int CurrentPage() const { return currentPage; } // in the page order of the moment

    // For code that fills the closet: these change pages at once, without a slide.
    engine::Vec2 GetCurrentContainerXBounds() const; // left and right, in the world
    float GetCurrentContainerYPos() const;
    void AddItemToStorage(ItemDraggable& item);
    bool CanStore(ItemDraggable& item) const;
    /// On the emptiest shelf.
    float MostRoom() const;
    /// Puts the item on the first shelf with room for it, or on the emptiest. The closet shows the same shelf as
    /// before.
    void Store(ItemDraggable& item);
    /// Puts the gift in the place of an older one of its kind, which is gone then. False if there is none that the game
    /// itself has put here: what a player puts here stays.
    bool ReplaceOlder(ItemDraggable& gift);
    void JumpToNextPage();
    void ResetStorageToSavedPage();

    StorageSaveData State() const override;
    void Restore(const StorageSaveData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;
    void Started() override;
    void SwitchedOff() override;
    void Update() override;

private:
    enum class FirstPage { Kept, Reordered };

    StoragePageData& Page(int index) { return storagePages[static_cast<size_t>(index)]; }
    const StoragePageData& Page(int index) const { return storagePages[static_cast<size_t>(index)]; }
    int PageCount() const { return static_cast<int>(storagePages.size()); }
    bool IsPageVisible(int index) const;

    void OpenSavedPage();
    void Reorder(FirstPage firstPage);
    void UpdateIndicators();
    void PreparePage(int index);
    void OnNextPageClick();
    void OnPreviousPageClick();
    void Put(ItemDraggable& item, const StoragePageData& page, float x);
    void NotePutAway(const ItemDraggable& item);
    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void OnItemRemoved(ItemBase& item);
    void SlideOnIfEmptied();

    void SwitchToPage(int index, ConveyorDirection direction);
    void OnSlideFinished();
    void ScaleItemsPast(const ItemsContainer& container, const engine::Object& edge, engine::Vec2 scale, float seconds,
                        engine::Ease ease) const;

    float paddingBetweenLines = 2.5f;
    float scaleInDuration = 0.15f;
    float scaleOutDuration = 0.15f;
    engine::Ease scaleInEase = engine::Ease::InQuad;
    engine::Ease scaleOutEase = engine::Ease::OutQuad;
    engine::Ref<ClickHandler> nextPageClick;
    engine::Ref<ClickHandler> previousPageClick;
    engine::Ref<ConveyorController> conveyorController;
    engine::Ref<engine::Object> leftPos; // the edges of the opening
    engine::Ref<engine::Object> rightPos;
    std::vector<StoragePageData> storagePages;
    std::vector<engine::Ref<StoragePageIndicator>> indicators;

    int currentPage = 0;
    std::optional<int> savedPage;
    std::vector<std::string> putAway;
    bool isRestored = false; // the saved page can be judged only once the items are in
    bool isAnimating = false;
    bool wasEmptiedWhileSliding = false;
    ConveyorDirection activeDirection = ConveyorDirection::Left;
    engine::Ref<ItemsContainer> currentPageContainer; // the page that slides out
    engine::Ref<ItemsContainer> nextPageContainer;
};

} // namespace VidorudIvode
