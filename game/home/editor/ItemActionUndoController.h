#pragma once

#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/items/Forward.h"

#include <deque>

namespace engine {
class Button;
}

namespace VidorudIvode::HomeCustomization {

/// The undo list of decoration mode. It lives with the scene and is not saved.
class ItemActionUndoController final : public MonoSingleton<ItemActionUndoController> {
public:
    /// Only for furniture.
    void RecordItemSpawn(ItemBase& item);
    /// Only for furniture that has just been picked up in the room.
    void TryToRecordItemPlacement(ItemBase& item);
    /// Call if it has not been moved after all: else one undo would do nothing.
    void ForgetLastPlacement(ItemBase& item);
    void RecordItemRotation(ItemBase& item);
    void RecordPaintApplyAction(ItemBase& surface, RoomSurfaceProperties* previousLook);
    void RecordItemDiscardAction(ItemBase& item);

    /// Reverses the newest action that still can be; newer ones are dropped.
    void UndoLastMove();
    void RemoveSpecificItemFromUndoDeque(const ItemBase& item);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr size_t MAX_UNDO_STACK_SIZE = 20;
    static constexpr float kMoveBackDelay = 0.1f; // after the camera has jumped there

    enum class ActionType { Spawn, Move, CurtainsPlacement, Rotation, Paint, Discard };
    struct LastActionData {
        engine::Ref<ItemBase> Item;
        ActionType Type;
        engine::Vec3 LastPosition = {};
        engine::Ref<RoomSurfaceProperties> SurfaceProperties = nullptr;

        bool IsValid() const;
    };

    void RecordWithinLimit(LastActionData action);
    void Undo(const LastActionData& action);
    void UndoMove(ItemHomeArea& item, engine::Vec3 position);

    engine::Ref<engine::Button> undoButton;
    std::deque<LastActionData> undoDeque; // newest first
};

} // namespace VidorudIvode::HomeCustomization
