#pragma once

#include "game/food/cooking/ContactWorkAction.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Food that a knife cuts into pieces, which keep its cook state.
class ActionCut final : public ContactWorkAction {
public:
    ENGINE_NESTED_ENUM(ItemSpawnType, Replace = 0, Stack = 1, SpawnRadius = 2, SpawnInLine = 3)

    bool CanInteractWith(ItemBase& tool) const override;
    /// Cuts at once. Does nothing a second time.
    void SpawnCutItem();

    void Fields(engine::FieldVisitor& f) override;

protected:
    void FinishWork() override;

private:
    struct CutItemInfo {
        engine::Ref<ItemDraggable> Prefab;
        int SpawnCount = 0;

        void Fields(engine::FieldVisitor& f);
    };

    PlacementBase* FindParentPlacement() const;
    ItemDraggable& SpawnPiece(ItemDraggable& prefab, PlacementBase* parentPlacement) const;
    ItemDraggable& StackPiece(const ItemDraggable& prefab, const ItemDraggable* previous) const;
    engine::Vec2 PickPieceOffset() const;

    std::vector<CutItemInfo> cutItemsInfo;
    ItemSpawnType spawnTypeAfterCut = ItemSpawnType::Replace;
    float spawnRadius = 2;

    bool cutItemsSpawned = false;
};

/// Marks a knife.
class ActionInitiateCut final : public FlagAction {
public:
    bool CanInteractWith(ItemBase& item) const override;
};

/// A tap cuts the food: a chocolate bar breaks.
class ClickActionCut final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override { actionCut->SpawnCutItem(); }

private:
    engine::Ref<ActionCut> actionCut;
};

} // namespace VidorudIvode
