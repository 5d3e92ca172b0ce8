#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/skeleton/Tracks.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

/// Side01 swings with the facing, Side03 against it; Side02 is a quick flick either way.
ENGINE_ENUM(DragAnimationName, None, DragDrop, DragMiddle, DragSide01, DragSide02, DragSide03, DragDown, DragUp)

/// Plays the clips of an avatar that hangs from the finger, and of its landing.
class CharacterDragAnimationsController final : public engine::Component {
public:
    bool IsDragging() const { return isDragging; }
    double LastDragEndTime() const { return lastDragEndTime; } // by Time::SinceStart
    engine::Event<> OnDragStart;

    /// Unless forced, only in the air. Null when no new clip was set.
    engine::Tracks::Entry PlayDragAnimation(DragAnimationName name, bool force);
    /// Whether the transform is low enough to be in the avatar bar.
    static bool IsAvatarInsideContainer(const engine::Transform& transform);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void Update() override;

private:
    void OnStartDrag();
    void OnDrag(const engine::PointerEvent& event);
    void OnEndDrag();
    void OnItemPlaced(PlacementReactionData& reaction);
    void OnAnimationStart(AnimationData& data, engine::TrackEntry& entry, bool skipStart);
    void OnDropCompleted();

    bool CanPlayDragAnimation() const;
    DragAnimationName ChooseAnimation() const;
    const std::string& ClipOf(DragAnimationName name) const;
    void StartWindow();
    void FitBounds(bool liesDown);

    engine::Ref<engine::Object> objectToFlip; // the sign of its x scale is the facing
    engine::Ref<AnimationController> animationController;
    engine::Ref<DragController> dragController;
    engine::Ref<ItemDraggable> itemDraggable;
    engine::Ref<engine::BoxCollider> boundsCollider;
    engine::Ref<FlipOnDragController> flipOnDragController;
    engine::Ref<CharacterWalkController> characterWalkController;
    std::string animationDragDrop;
    std::string animationDragMiddle;
    std::string animationDragSide01;
    std::string animationDragSide02;
    std::string animationDragSide03;
    std::string animationDragUp;
    std::string animationDragDown;

    // The finger's movement within the current sampling window, in pixels.
    float dragDuration = 0;
    float dragDirectionY = 0;
    engine::Vec2 dragDistance;
    float direction = 0; // sideways, of the last drag event

    bool isDragging = false;
    bool canAnimate = true; // false during the first pass of the clip that the drag began with
    DragAnimationName currentDragAnimation = DragAnimationName::None;
    engine::Vec2 boundSize; // of the bounds box while the avatar is upright
    engine::Vec2 boundOffset;
    double lastDragEndTime = 0;
};

} // namespace VidorudIvode
