#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/puzzles/PuzzleRecords.h"

#include <string>

namespace VidorudIvode {

class ClickActionSpawn;

/// A tic-tac-toe board that lacks a piece, and gives a reward for it.
class XOController final : public engine::Component, public SavableComponent<UnlockedStateData> {
public:
    UnlockedStateData State() const override;
    void Restore(const UnlockedStateData& record) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void OnPiecePlaced(ItemBase& piece);
    void ShowFixedState();

    engine::Ref<PlacementBase> puzzlePiecePlacement;
    engine::Ref<ClickActionSpawn> clickActionSpawn;
    engine::Ref<BoundsCollider> puzzlePieceBoundsCollider; // of the piece that is part of the board once it is fixed
    engine::Ref<engine::Object> puzzlePieceGameObject;

    UnlockedStateData unlockedStateData;
    ComponentState componentState = ComponentState::Unmodified;
};

} // namespace VidorudIvode
