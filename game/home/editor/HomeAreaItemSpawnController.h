#pragma once

#include "engine/input/Pointer.h"
#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/items/Forward.h"

namespace VidorudIvode::HomeCustomization {

class DraggableDecorIcon;

/// Brings catalogue entries into the room, by a tap or by a drag. A null palette means the entry's first.
class HomeAreaItemSpawnController final : public MonoSingleton<HomeAreaItemSpawnController> {
public:
    /// Where an item spawned without a drag is sent, relative to the camera: beside the panel.
    static engine::Vec3 GetPlacementOffset(const ItemDraggableBase& item);

    // Both are refused during a catalogue drag, and may wait for the entry's bundle.
    void SpawnItemAtCameraCenter(DecorItemSO& entry, ColorPalette* palette);
    void StartInitialDrag(DecorItemSO& entry, const engine::PointerEvent& pointer, ColorPalette* palette);

    /// Keeps an item that is in the room; destroys one that is still over the panel.
    void OnDragEnd();
    /// A catalogue drag has begun and has not left the panel yet.
    bool IsCurrentDraggedItemSpawned() const { return state == State::OverPanel; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override { SetFrames(state != State::Idle); }
    void Update() override;
    void Paused(bool paused) override;

private:
    enum class State { Idle, OverPanel, InRoom };
    void SetState(State next);

    engine::Routine Spawn(engine::Ref<DecorItemSO> entry, engine::Ref<ColorPalette> palette);
    engine::Routine BeginDrag(engine::Ref<DecorItemSO> entry, engine::Ref<ColorPalette> palette);
    void StartDragInWorldSpace();
    void KeepDraggedItem(ItemDraggableBase& item);
    /// Back into the catalogue.
    static void TakeBack(ItemDraggableBase& item);

    engine::Ref<DraggableDecorIcon> draggableDecorIcon;
    engine::Ref<engine::Object> leftEdgeUI; // of the panel

    State state = State::Idle;
    engine::PointerEvent dragPointer;
    engine::Ref<DecorItemSO> decorItemSO;
    engine::Ref<ItemDraggableBase> draggedItem; // null while its template loads
    engine::RoutineId dragLoad = 0;
};

} // namespace VidorudIvode::HomeCustomization
