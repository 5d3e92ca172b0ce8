#pragma once

#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"

#include <deque>
#include <optional>
#include <vector>

namespace VidorudIvode::HomeCustomization {

class DiscardAreaUIController;

/// The trash bin. What is thrown in is only hidden and no longer saved, so that undo can bring it back; it is destroyed
/// when the scene is left, or when newer items push it out.
class HomeAreaItemDiscardController final : public MonoSingleton<HomeAreaItemDiscardController> {
public:
    /// Watches the item if it is being dragged.
    void TryToAssignDraggedItem(ItemBase& item);

    /// Puts a thrown-away item back, whatever its spawn limit says: where it was, or else beside the panel.
    void UndoDiscardForSpecificItem(ItemDraggableBase* item);
    /// The same for the newest one, if its limit allows.
    void UndoDiscard();
    /// Where a piece of its kind was before it was thrown away, if that is in view and free for this one.
    std::optional<engine::Vec2> PlaceLeftInView(ItemDraggableBase& item) const;
    /// A copy of its picture shrinks into that point. The item itself stays as it is.
    void SwallowPictureOf(ItemDraggableBase& item, engine::Vec2 into);
    /// Removes a live item for good, bypassing the bin.
    void DestroyExternalItem(ItemDraggableBase* item);

    int GetDiscardedItemsCount() const { return static_cast<int>(discardedItemsDeque.size()); }
    bool IsItemCaught() const { return state == State::Snapped; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    static constexpr float ITEM_DISCARD_ANIMATION_DURATION = 0.3f;
    static constexpr int SNAPPED_ITEM_SORTING_ORDER = 2000;
    static constexpr size_t MAX_DEQUE_CAPACITY = 20;
    static constexpr int kPictureSize = 350;

    enum class State {
        Idle,
        Interacting, // slid out towards an item
        Snapped,     // open: a drop throws the item away
    };
    /// An item that a finger carries. Several fingers may carry one each.
    struct Watched {
        engine::Ref<ItemDraggableBase> item;
        State state = State::Idle;
        int orderBeforeSnap = 0;
    };
    void SetState(Watched& watched, State next);
    void UpdateBin();
    static void SetOnTop(Watched& watched, bool onTop);

    engine::Vec2 TrashPoint() const;
    float DistanceToTrash(const ItemDraggableBase& item) const;
    void OnDragFinish();
    void ThrowAway(ItemDraggableBase& item);
    void DestroyAllDiscardedItems();

    engine::Ref<DiscardAreaUIController> discardIconUIController;
    engine::Ref<engine::Object> discardAreaUIElement; // the bin's resting place on the screen
    float minDistanceToStartInteraction = 6;
    float minDistanceToDiscard = 2.5f;
    float minDistanceToCancelDiscard = 3.5f;
    engine::Ref<engine::Object> spriteRenderersCloneParent;
    SoundSystem::AudioClipName throwAwaySound{};

    State state = State::Idle; // of the bin: that of the nearest item
    std::vector<Watched> draggedItems;
    std::deque<engine::Ref<ItemDraggableBase>> discardedItemsDeque; // newest first
};

} // namespace VidorudIvode::HomeCustomization
