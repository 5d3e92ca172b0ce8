/*
 * Turns the placing of an item into a facing direction, an avatar state and a looping clip.
 * Validate fills the references, Created subscribes to the item's placement event, and OnPlaced
 * then does the work. An object without a SavableAvatar gets its direction only.
 */
#include "game/people/animation/AvatarPlacementReaction.h"

#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/CharacterDragAnimationsController.h"
#include "game/placement/PlacementReactionData.h"

namespace VidorudIvode {

void AvatarPlacementReaction::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("skeAnim", skeAnim);
}

void AvatarPlacementReaction::Validate()
{
    // A reference that the fields already set is kept; the lookup serves only an empty one.
    if (!selfItem)
        selfItem = Get<ItemBase>();
    if (!skeAnim)
        skeAnim = AutoSerializerItems::FindInItem<engine::Skeleton>(*this);
}

void AvatarPlacementReaction::Created() { selfItem->OnItemPlaced.Add(this, &AvatarPlacementReaction::OnPlaced); }

void AvatarPlacementReaction::OnPlaced(PlacementReactionData& reaction)
{
    reaction.TrySetAvatarDirection(*selfItem);
    auto* avatar = Get<SavableAvatar>();
    if (!avatar)
        return;
    avatar->StateController().SetAvatarState(reaction.avatarState);
    // Track 0 is also the body track of CharacterDragAnimationsController, so the place's clip
    // takes over from the dragging or idle one.
    if (const AnimationData* animation = reaction.GetPlacementAnimation(*avatar))
        skeAnim->GetTracks().Play(0, animation->MainAnimationName(), true);
    else if (auto* body = Get<CharacterDragAnimationsController>())
        body->PlayIdle(); // up from where it sat
}

} // namespace VidorudIvode
