#pragma once

#include "game/items/drag/actions/DragActionUnfold.h"
#include "game/people/clothes/FoldableStylingItemData.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

class StylingItemController;

/// Folds a garment. Its hanging look is its skeleton; its folded look is built from the fold data of its
/// catalogue item. See docs/garments.md.
class DragActionStylingItemUnfold final : public DragActionUnfold {
public:
    /// The key of its record among those of a garment.
    static constexpr const char* COMPONENT_KEY = "DragActionStylingItemUnfold";

    /// Does nothing for an item that is not a foldable garment.
    static void TrySetFolded(const ItemBase& item);
    void TrySetFolded();
    /// The bottom of a pile stays folded.
    void TrySetHanging();
    void OnGetHooked() override;

    bool IsCurrentlyFolded() const { return IsFoldable && data ? data->isFolded : !startHanging; }
    // Zero unless it is foldable.
    engine::Vec2 GetFoldedBounds() const { return SizeOf(*foldedVisual); }
    engine::Vec2 GetHangingBounds() const { return SizeOf(*hangingVisual); }
    bool StartHanging() const { return startHanging; }
    bool Initialized() const { return initialized; } // a record was loaded

    bool IsFoldable = false; // while false, every request is ignored

    // Building the folded look (DragActionStylingItemUnfold.Visuals.cpp).
    /// Back to the bare skeleton. Also abandons a build that still waits for its pictures.
    void ClearRenderers();
    /// Ends in the saved look, or else in the starting one. The task may outlive this component.
    engine::Routine SetupFoldableAsync(FoldableStylingItemData foldData, engine::Vec2 openBounds, engine::Vec2 offset);

    FoldedData State() const override { return {IsFoldable && IsCurrentlyFolded()}; }
    void Restore(const FoldedData& record) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void OnDraggingStarted() override;
    void OnDraggingStopped() override {} // the placement decides
    void SetFolded() override { SwitchTo(true); }
    void SetHanging() override { SwitchTo(false); }

private:
    void OnItemPlaced(PlacementReactionData& reaction);
    void SwitchTo(bool folded);
    void ShowStartingLook();
    engine::Vec2 SizeOf(const engine::Object& look) const;
    void TurnSkeleton(float angle, engine::Vec2 offset) const;

    bool SetBounds(const engine::Object& look, std::string_view title, engine::Vec2 size, engine::Vec2 offset);
    void SetBaseSprite(const FoldableStylingItemData& foldData, engine::Sprite* sprite) const;
    void SetHangingSprite(engine::Sprite& sprite);
    engine::SpriteRenderer& AddRenderer(engine::Object& parent, engine::Sprite& sprite);
    engine::SpriteRenderer& AddDetail(engine::Sprite& sprite, int orderAboveBase, const ColorPalette* fallback);

    engine::Ref<StylingItemController> stylingItemController;
    engine::Ref<engine::SpriteRenderer> foldedVisualBaseSpriteRenderer;
    engine::Ref<engine::SpriteRenderer> detailTemplate; // copied for each further sprite
    bool startHanging = false;

    bool initialized = false;
    ComponentState componentState = ComponentState::Unmodified;
    std::vector<engine::Ref<engine::SpriteRenderer>> additionalFoldedRenderers;
    int buildNumber = 0; // only the newest build may finish
};

} // namespace VidorudIvode
