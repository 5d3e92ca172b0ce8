#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

class ClickActionSpawn;

/// Swallows what is dropped in, and gives it back on a tap, last in first out. Swallowed items stay
/// hidden in the container, and so are saved with it. People and pets are thrown back at once.
class TrashBinController final : public engine::Component {
public:
    ItemsContainer* GetItemsContainer() const { return container.Get(); }
    /// Throws out up to that many items.
    void OnPointerClick(int throwAmount);

    engine::Event<ItemBase&> OnItemPlacedToTrashBin; // as it starts to enter; also for restored items
    engine::Event<int> OnItemsRemoved;               // for each item, with the tap's amount (not a count)

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct ClickableColliders {
        engine::Ref<ClickPointerEvents> clickPointerEvents;
        int throwOutAmount = 1;

        void Fields(engine::FieldVisitor& f);
    };
    struct ReturnArea {
        engine::Ref<engine::Object> leftPoint;
        engine::Ref<engine::Object> rightPoint;

        void Fields(engine::FieldVisitor& f);
    };

    void OnItemPlacementStart(ItemBase& item, bool onSceneStart);
    void ThrowOutLivingThings(ItemBase& item);
    void OnItemPlacedAction(ItemBase& item);
    void OnSwallowed(ItemBase& item);
    void StopMoving(ItemBase& item);

    ItemDraggable* LastLandedItem() const;
    /// False, with an error in the log, without a return area.
    bool ThrowOut(ItemDraggable& item);
    engine::Vec2 GetRandomReturnPos() const;

    std::vector<ClickableColliders> clickableColliders;
    engine::Ref<ItemsContainer> container;
    engine::Ref<PlacementBase> placement;
    bool overridePlacedSFX = false;
    SoundSystem::AudioClipName placedSFX{};
    bool overrideRetrievedSFX = false;
    SoundSystem::AudioClipName retrievedSFX{};
    bool destroyItemOnPlacement = false;
    bool dropStackedItems = false;
    engine::Ref<ClickActionSpawn> clickActionSpawnComponent; // optional; forgets what is destroyed here
    std::vector<engine::Ref<OverlapInteraction>> blockOverlaps;
    std::vector<ReturnArea> returnAreas;
    float initialScaleDownDuration = 0.1f;
    float trashBinHoleWidth = 1;
    float hideDuration = 0.2f;
    engine::Ref<engine::Object> hidePos;
    engine::Ref<engine::Object> hideSortingParent; // drawn behind the bin's front

    engine::Dictionary<engine::Ref<ItemBase>, int> moveTweenIds; // of items on their way to hidePos
    std::optional<uint64_t> lastSwallowFrame;
};

} // namespace VidorudIvode
