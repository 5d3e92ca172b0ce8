#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"

#include <optional>
#include <vector>

namespace VidorudIvode {

class SavableAvatar;

struct DirectionData {
    bool isFlipped = false;
    void Fields(engine::FieldVisitor& f);
};

/// The facing of an avatar or another item with a front. It turns in the direction of the drag. It is not a drag target
/// itself, because every child collider would then take touches: drags reach it through `pointerEvents` or a
/// FlipOnDragHelper.
class FlipOnDragController final : public engine::Component, public SavableComponent<DirectionData> {
public:
    ENGINE_NESTED_ENUM(Orientation, Default = 0, Flipped = 1) // Default faces right
    ENGINE_NESTED_ENUM(DragHandlerState, Enabled = 0, Disabled = 1)

    /// An object that is mirrored at each turn.
    struct FlipTarget {
        engine::Ref<engine::Object> TargetT;
        bool IgnoreScale = false;
        bool IgnoreLocalPosition = false;
        bool UseRotation = false;
        Orientation DefaultOrientation = Orientation::Default; // in which its x scale is positive

        void SetDefaultOrientation();
        void Fields(engine::FieldVisitor& f);
    };

    bool IsFlipped() const { return orientation == Orientation::Flipped; }
    void SetOrientation(bool isDefault) { ChangeOrientation(isDefault ? Orientation::Default : Orientation::Flipped); }
    engine::Event<bool> OnFlip; // true: now Flipped

    void EnableFlipController(bool enable);
    void OverrideFlipTreshold(float threshold) { flipThreshold = threshold; }
    /// The time counts down only while drag events arrive.
    void TemporaryDisableDragActions(float seconds) { disableDragActionsTimer = seconds; }
    void OnDrag(const engine::PointerEvent& event);

    DirectionData State() const override;
    void Restore(const DirectionData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    static constexpr float X_FLIP_TRESHOLD = 0.075f; // units between two drag events

    void ChangeOrientation(Orientation to);
    void TryFixDirection();
    void TryResetOrientation(AvatarState state);

    Orientation orientation = Orientation::Default;
    std::vector<FlipTarget> flipTargets;
    std::vector<engine::Ref<ClickPointerEvents>> pointerEvents;
    engine::Ref<SavableAvatar> savableAvatar;
    bool isInitialized = false; // a facing set before the record is loaded wins over the record
    std::optional<DirectionData> directionData;
    DragHandlerState dragHandlerState = DragHandlerState::Enabled;
    std::optional<float> lastX;
    float flipThreshold = X_FLIP_TRESHOLD;
    float disableDragActionsTimer = 0;
};

/// Passes the drags of its collider on to a FlipOnDragController.
class FlipOnDragHelper final : public engine::Component, public engine::DragTarget {
public:
    void Drag(const engine::PointerEvent& event) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<FlipOnDragController> flipOnDragController;
};

} // namespace VidorudIvode
