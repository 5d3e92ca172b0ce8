/*
 * Takes hangable clothing that is meant only for hangers and has nothing in its containers.
 * GetPlacePos works out where the garment has to be for its hook point to land on the hanger, and
 * tells an unfoldable garment that it is hooked. StartAction sets up the hanging state and the
 * mirroring before the base class places the garment, then plays the sound.
 */
#include "game/placement/targets/PlacementClothesHanger.h"

#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/ActionGetHooked.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/placement/targets/ActionStylingItemGetHooked.h"
#include "game/sound/Sounds.h"

using engine::Vec2;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

bool PlacementClothesHanger::CanInteractWith(ItemBase& item) const
{
    const auto* clothing = item.GetActionOfType<ActionStylingItemGetHooked>();
    return clothing && clothing->IsHangable && clothing->OnlyClothingHangers && !item.HasItemsInsideContainer() &&
           PlacementBase::CanInteractWith(item);
}

void PlacementClothesHanger::StartAction(ItemBase& item)
{
    if (auto* unfold = item.GetActionOfType<DragActionStylingItemUnfold>())
        unfold->TrySetHanging();
    // This flips the hanger's own transform, not the garment's: a local x of -1 becomes 1. It
    // comes before the placement starts.
    if (GetTransform().WorldScale().x < 0) // clothes are never shown mirrored
        TransformExtensions::SetScaleX(GetTransform(), -GetTransform().LocalScale().x);
    PlacementBase::StartAction(item);
    SoundSystem::PlayAt(AudioClipName::SFX_ObjPutDownHanger, *this);
}

Vec2 PlacementClothesHanger::GetPlacePos(ItemBase& item) const
{
    const auto* hooked = item.GetActionOfType<ActionGetHooked>();
    const Vec2 offset = RestingOffset(item, hooked ? hooked->HookPos() : nullptr);
    if (auto* unfold = item.GetActionOfType<DragActionStylingItemUnfold>())
        unfold->OnGetHooked();
    return GetTransform().Position().XY() - offset;
}

} // namespace VidorudIvode
