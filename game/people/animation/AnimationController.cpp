#include "game/people/animation/AnimationController.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/people/animation/AnimationData.h"

namespace VidorudIvode {

namespace {
constexpr int kTrack = 5; // over the body's own
} // namespace

void AnimationController::Fields(engine::FieldVisitor& f)
{
    f("dragController", dragController);
    f("skeAnim", skeAnim);
}

void AnimationController::Validate()
{
    if (!dragController)
        dragController = AutoSerializerItems::FindInItem<DragController>(*this);
    if (!skeAnim)
        skeAnim = AutoSerializerItems::FindInItem<engine::Skeleton>(*this);
}

void AnimationController::Started()
{
    if (dragController)
        dragController->OnDraggingStarted.Add(this, &AnimationController::OnDraggingStarted);
}

void AnimationController::OnDraggingStarted()
{
    if (skeAnim)
        skeAnim->GetTracks().FadeOut(kTrack, 0);
}

void AnimationController::PlayAnimation(const AnimationData& animation)
{
    if (skeAnim)
        skeAnim->GetTracks().Play(kTrack, animation.MainAnimationName(), true);
}

void AnimationController::StopAnimation(const AnimationData& animation)
{
    const auto playing = skeAnim ? skeAnim->GetTracks().Current(kTrack) : nullptr;
    if (playing && playing->ClipName() == animation.MainAnimationName())
        skeAnim->GetTracks().FadeOut(kTrack, 0);
}

} // namespace VidorudIvode
