/*
 * Chooses the clips an avatar shows while it is dragged and when it lands, and fits its bounds
 * collider to standing or lying. Drag events add up movement over short windows; Update turns each
 * finished window into a clip and opens the next. PlayDragAnimation is the gate for all of these
 * clips, and currentDragAnimation keeps it from restarting the one that is showing. Landing resets
 * that state, then plays placement animations, a drop clip or the idle.
 */
#include "game/people/body/CharacterDragAnimationsController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/body/walking/CharacterWalkController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/placement/PlacementReactionData.h"

#include <cmath>

using engine::TrackEntry;
using engine::Tracks;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float AVATAR_CONTAINER_Y_POS = -12;
constexpr float AVATAR_SCALE_IN_CONTAINER = 0.9f;
constexpr float MIN_DRAG_DISTANCE_TO_FLIP = 120; // pixels within one window
constexpr float kMinSideDistance = 2;
// A window closes on the first frame after the sum has passed this. With frames of 0.02 s the sum
// reaches 0.06 on the third, and the fourth picks the clip.
constexpr float kWindowSeconds = 0.05f;
constexpr float DRAG_Y_DISTANCE_MULTIPLER = 1.5f;
constexpr float MIX_DURATION = 0.2f;
constexpr float MIN_FALL_DISTANCE = 1.1f;
constexpr float ANIMATION_UNPAUSE_DELAY = 0.2f;

} // namespace

void CharacterDragAnimationsController::Fields(engine::FieldVisitor& f)
{
    f("objectToFlip", objectToFlip);
    f("animationController", animationController);
    f("dragController", dragController);
    f("itemDraggable", itemDraggable);
    f("boundsCollider", boundsCollider);
    f("flipOnDragController", flipOnDragController);
    f("characterWalkController", characterWalkController);
    f("animationDragDrop", animationDragDrop);
    f("animationDragMiddle", animationDragMiddle);
    f("animationDragSide01", animationDragSide01);
    f("animationDragSide02", animationDragSide02);
    f("animationDragSide03", animationDragSide03);
    f("animationDragUp", animationDragUp);
    f("animationDragDown", animationDragDown);
    f("OnDragStart", OnDragStart);
    f.Shown("currentDragAnimation", currentDragAnimation);
}

void CharacterDragAnimationsController::Validate()
{
    AutoSerializerItems::Fill(*this, animationController, dragController, itemDraggable, flipOnDragController,
                              characterWalkController);
}

void CharacterDragAnimationsController::Created()
{
    using Self = CharacterDragAnimationsController;
    // The upright size and offset are taken before anything resizes the collider; FitBounds
    // computes both shapes from them.
    boundSize = boundsCollider->Size();
    boundOffset = boundsCollider->Offset();
    SetFrames(false);
    // An avatar that is made and put down within one frame lands before it starts.
    itemDraggable->OnItemPlaced.Add(this, &Self::OnItemPlaced);
    animationController->OnAnimationStart.Subscribe({this, &Self::OnAnimationStart}, 0);
}

void CharacterDragAnimationsController::Started()
{
    using Self = CharacterDragAnimationsController;
    dragController->OnDraggingStarted.Add(this, &Self::OnStartDrag);
    dragController->OnDraggingStopped.Add(this, &Self::OnEndDrag);
    for (const engine::Ref<ClickPointerEvents>& relay : itemDraggable->GetClickPointerEvents())
        relay->OnDragActions.Add(this, &Self::OnDrag);
    // Shrinks an avatar that starts out in the container while the selection bar is active.
    // OnStartDrag brings it back to full size.
    if (IsAvatarInsideContainer(GetTransform()) && SelectionBarController::IsAvatarSelectionActive())
        TransformExtensions::SetScale(objectToFlip->GetTransform(), engine::Vec3(1, 1, 1) * AVATAR_SCALE_IN_CONTAINER);
}

bool CharacterDragAnimationsController::IsAvatarInsideContainer(const engine::Transform& transform)
{
    return transform.Position().y < AVATAR_CONTAINER_Y_POS;
}

// Dragging

void CharacterDragAnimationsController::OnStartDrag()
{
    itemDraggable->GetTransform().SetAngles({});
    engine::Transform& figure = objectToFlip->GetTransform();
    // Keeps the facing and drops any other scaling: an x scale of -0.9 becomes -1.
    TransformExtensions::SetScale(figure, {figure.LocalScale().x > 0 ? 1.0f : -1.0f, 1, 1});
    // The avatar may have been lying down when it was picked up.
    FitBounds(false);
    animationController->OnDragStart();

    // Null means that no clip was started, and then Update may choose one straight away. Otherwise
    // it waits for this clip to complete or end, whichever comes first.
    const Tracks::Entry first = PlayDragAnimation(DragAnimationName::DragMiddle, false);
    canAnimate = !first;
    if (first)
        for (auto* signal : {&first->OnCompleted, &first->OnEnded})
            signal->Add(this, [this](TrackEntry&) { canAnimate = true; });
    // Discards movement summed up before this drag.
    StartWindow();
    isDragging = true;
    SetFrames(true);
    animationController->Hands().CachePlacementAnimationData(nullptr);
    if (auto* panel = InfluencerMode::InfluencerModeController::Instance())
        panel->OpenAnimationSelection(animationController->Avatar(), false);
    OnDragStart();
}

void CharacterDragAnimationsController::OnDrag(const engine::PointerEvent& event)
{
    direction = event.delta.x;
    // Signed, so movement up and down cancels out, while dragDistance adds absolute values. Deltas
    // of 10 and -10 leave 0 here but 20 in dragDistance.y. The horizontal direction is just that
    // of the last event.
    dragDirectionY += event.delta.y * DRAG_Y_DISTANCE_MULTIPLER;
    dragDistance += {std::abs(event.delta.x), std::abs(event.delta.y)};
}

void CharacterDragAnimationsController::OnEndDrag()
{
    isDragging = false;
    SetFrames(false);
    lastDragEndTime = engine::Time::SinceStart();
}

void CharacterDragAnimationsController::StartWindow()
{
    dragDuration = dragDirectionY = 0;
    dragDistance = {};
}

void CharacterDragAnimationsController::Update()
{
    if (!isDragging || !canAnimate)
        return;
    if (characterWalkController->IsOnGround()) {
        // Forgetting the clip lets the same one play again once the avatar leaves the ground.
        currentDragAnimation = DragAnimationName::None;
    } else if (dragDuration <= kWindowSeconds) {
        dragDuration += engine::Time::Delta();
    } else {
        // A new window starts even if the clip was refused or is already showing.
        PlayDragAnimation(ChooseAnimation(), false);
        StartWindow();
    }
}

// The order of the tests matters. Mostly vertical movement is settled first, and a vertical sum of
// exactly 0 counts as down. Of the rest, 130 pixels sideways give DragSide02 in either direction,
// and 2 or fewer give DragMiddle, as does a pointer held still, since 0 is not less than 0.
DragAnimationName CharacterDragAnimationsController::ChooseAnimation() const
{
    using enum DragAnimationName;
    if (dragDistance.x < dragDistance.y)
        return dragDirectionY > 0 ? DragUp : DragDown;
    if (dragDistance.x > MIN_DRAG_DISTANCE_TO_FLIP)
        return DragSide02;
    if (dragDistance.x <= kMinSideDistance)
        return DragMiddle;
    // Between those limits the facing decides. An x scale of -1 with a last delta of 5 gives -5
    // and so DragSide03; moving the way of the scale's sign, or a last delta of 0, gives
    // DragSide01.
    return objectToFlip->GetTransform().LocalScale().x * direction < 0 ? DragSide03 : DragSide01;
}

// Clips

const std::string& CharacterDragAnimationsController::ClipOf(DragAnimationName name) const
{
    static const std::string none;
    // Indexed by the enum's numeric value, so the order here has to match the enumerators. The
    // pointers lead to members and a static string, so the returned reference outlives this array.
    const std::string* clips[] = {&none,
                                  &animationDragDrop,
                                  &animationDragMiddle,
                                  &animationDragSide01,
                                  &animationDragSide02,
                                  &animationDragSide03,
                                  &animationDragDown,
                                  &animationDragUp};
    return *clips[static_cast<int>(name)];
}

// A body pose blocks drag clips altogether; a lower-body pose does so unless the avatar is
// sitting.
bool CharacterDragAnimationsController::CanPlayDragAnimation() const
{
    return !animationController->IsAnimationActive(TrackName::PoseBody) &&
           (!animationController->IsAnimationActive(TrackName::PoseLower) ||
            animationController->GetAvatarState() == AvatarState::Sit);
}

// Returns the started track entry, or null if nothing was started. `force` lifts only the ground
// check, which a landing avatar would fail; blocking poses and a repeated name are refused
// regardless.
Tracks::Entry CharacterDragAnimationsController::PlayDragAnimation(DragAnimationName name, bool force)
{
    if (!CanPlayDragAnimation() || (!force && characterWalkController->IsOnGround()) || name == currentDragAnimation)
        return nullptr;
    const bool isDrop = name == DragAnimationName::DragDrop;
    // The persistent animation keeps playing and only the bookkeeping moves on. A drop has no clip
    // to wait for here, so its follow-up runs at once.
    if (animationController->IsPersistentAnimationPlaying()) {
        currentDragAnimation = name;
        if (isDrop)
            OnDropCompleted();
        return nullptr;
    }
    // A drop is not recorded, so currentDragAnimation stays None after a landing and the next drag
    // can begin with any clip.
    if (!isDrop)
        currentDragAnimation = name;
    const Tracks::Entry entry = animationController->TrySetAnimation(TrackName::Idle, ClipOf(name), !isDrop, false);
    if (entry && isDrop)
        entry->OnCompleted.Add(this, [this](TrackEntry&) { OnDropCompleted(); });
    else if (entry)
        entry->mixSeconds = MIX_DURATION;
    return entry;
}

// Landing

void CharacterDragAnimationsController::OnItemPlaced(PlacementReactionData& reaction)
{
    // Cleared before anything is played, or a clip left over from the drag could be taken for the
    // current one.
    currentDragAnimation = DragAnimationName::None;
    if (reaction.avatarState == AvatarState::CheckoutConveyer)
        flipOnDragController->SetOrientation(true);
    // Placement animations replace both the drop clip and the idle.
    if (reaction.HasPlacementAnimations()) {
        animationController->PlayPlacementAnimations(reaction);
        return;
    }
    const bool fellFar = reaction.FallDistance > MIN_FALL_DISTANCE;
    // A fall of exactly 1.1 is still a short one. Long falls also end in the idle if the
    // lower-body pose is paused or a pose blocks drag clips.
    if (fellFar && !animationController->IsAnimationPaused(TrackName::PoseLower) && CanPlayDragAnimation()) {
        PlayDragAnimation(DragAnimationName::DragDrop, true);
    } else {
        animationController->PlayIdleAnimation(true);
        engine::Tween::Call(*this, ANIMATION_UNPAUSE_DELAY, [this] {
            // The avatar may have been picked up again during the delay, and its animations must
            // then stay paused.
            if (!isDragging)
                animationController->TryUnPauseAnimations();
        });
    }
}

// Reached when the drop clip completes, or directly from PlayDragAnimation under a persistent
// animation. A new drag may have begun by then, hence the check before unpausing.
void CharacterDragAnimationsController::OnDropCompleted()
{
    animationController->PlayIdleAnimation(true);
    if (!isDragging)
        animationController->TryUnPauseAnimations();
}

void CharacterDragAnimationsController::OnAnimationStart(AnimationData& data, TrackEntry&, bool)
{
    if (TrackNameExtensions::IsPoseTrack(data.Track(), true)) // who uses a thing in bed goes on lying
        FitBounds(animationController->IsPlayingAnimationOfType<AnimationSettingHorizontalRotation>());
}

// Lying swaps the axes and doubles the thickness: an upright size of 2 by 5 becomes 5 wide and 4
// high, with the centre at (0, 1). Working from the stored size keeps repeated calls from adding
// up.
void CharacterDragAnimationsController::FitBounds(bool liesDown)
{
    boundsCollider->SetSize(liesDown ? Vec2{boundSize.y, 2 * boundSize.x} : boundSize);
    boundsCollider->SetOffset(liesDown ? Vec2{0, boundSize.x / 2} : boundOffset);
}

} // namespace VidorudIvode
