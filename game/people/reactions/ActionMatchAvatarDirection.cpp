/*
 * Keeps a held item facing the way its avatar faces. SetAvatarPlaceholder stores the holder and
 * the hand and applies the match at once. LateUpdate then repeats it while the holder exists, and
 * turns the frames off when the reference has become empty. Match combines the avatar's flip with
 * the settings for that hand, and SetMirrored puts the result on the item's scale and on the extra
 * renderers.
 */
#include "game/people/reactions/ActionMatchAvatarDirection.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/TransformExtensions.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/hands/AvatarItemsController.h"

#include <algorithm>
#include <cmath>

namespace VidorudIvode {

void ActionMatchAvatarDirection::InvertedHandData::Fields(engine::FieldVisitor& f)
{
    f("animatedBodyPart", animatedBodyPart);
    f("invertDirection", invertDirection);
    f("invertPositionX", invertPositionX);
}

void ActionMatchAvatarDirection::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("invertDirection", invertDirection);
    f("flipOnDragController", flipOnDragController);
    f("invertedHandData", invertedHandData);
    f("customSpriteRenderers", customSpriteRenderers);
}

ActionMatchAvatarDirection::InvertedHandData ActionMatchAvatarDirection::ForCurrentHand() const
{
    const auto entry = std::ranges::find(invertedHandData, animatedBodyPart, &InvertedHandData::animatedBodyPart);
    // A hand without an entry uses the item's own invertDirection and leaves x alone.
    return entry == invertedHandData.end() ? InvertedHandData{animatedBodyPart, invertDirection, false} : *entry;
}

void ActionMatchAvatarDirection::SetAvatarPlaceholder(AvatarPlaceholder* placeholder, AnimatedBodyPart hand)
{
    avatarPlaceholder = placeholder;
    animatedBodyPart = hand;
    SetFrames(placeholder != nullptr);
    if (placeholder)
        Match();
    else
        SetMirrored(invertDirection); // what the hand has turned lies as it did before
}

void ActionMatchAvatarDirection::LateUpdate()
{
    if (avatarPlaceholder)
        Match();
    else
        SetFrames(false);
}

void ActionMatchAvatarDirection::Match()
{
    const InvertedHandData hand = ForCurrentHand();
    // Must come before the negation of x below: Match runs every frame, and negating its own last
    // result would swap sides each time.
    AvatarItemsController::FixItemPositionInHand(selfItem.Get());
    // Two mirrorings cancel out: a flipped avatar with an inverted hand gives false.
    SetMirrored(avatarPlaceholder->IsFlipped() != hand.invertDirection);
    if (flipOnDragController)
        flipOnDragController->SetOrientation(true);
    if (engine::Transform& transform = selfItem->GetTransform(); hand.invertPositionX)
        TransformExtensions::SetLocalPositionX(transform, -transform.LocalPosition().x);
}

void ActionMatchAvatarDirection::SetMirrored(bool mirrored)
{
    engine::Transform& transform = selfItem->GetTransform();
    // Replaces just the sign, so repeated calls do not toggle: 0.8 becomes -0.8 and stays there.
    TransformExtensions::SetScaleX(transform, std::copysign(transform.LocalScale().x, mirrored ? -1.0f : 1.0f));
    for (const engine::Ref<engine::SpriteRenderer>& renderer : customSpriteRenderers)
        if (renderer)
            renderer->SetFlip(mirrored, false);
}

} // namespace VidorudIvode
