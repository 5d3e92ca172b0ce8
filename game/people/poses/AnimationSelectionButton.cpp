/*
 * Binds one button to an animation and an avatar, shows the icon and marks that belong to them,
 * and turns a click into AnimationChoice::Toggle. InitAnimationSelection may be called again and
 * again with other animations, as the panel reuses its buttons. The selected mark is not kept as
 * state but worked out from the avatar's animation controller whenever UpdateSelectedSprite runs.
 */
#include "game/people/poses/AnimationSelectionButton.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/poses/AnimationChoice.h"
#include "game/people/poses/InfluencerModeController.h"

using namespace VidorudIvode;

namespace InfluencerMode {

void AnimationSelectionButton::Fields(engine::FieldVisitor& f)
{
    AnimatedButtonAppearance::Fields(f);
    f("buttonImage", buttonImage);
    f("button", button);
    f("iconLoop", iconLoop);
    f("iconCheckmark", iconCheckmark);
    f("iconRemove", iconRemove);
    f("iconSelected", iconSelected);
    f.Shown("animationData", animationData);
}

void AnimationSelectionButton::Created() { button->OnClick.Add(this, &AnimationSelectionButton::OnClick); }
void AnimationSelectionButton::MakeInteractable(bool on) { button->SetInteractable(on); }

void AnimationSelectionButton::InitAnimationSelection(AnimationData& animation, SavableAvatar& avatar)
{
    animationData = animation;
    savableAvatar = avatar;
    animation.SetRectTransformCustomBounds(*buttonImage->Get<engine::UiRect>());
    ShowIcon();
    iconCheckmark->SetActive(animation.HasSettingOfType<AnimationSettingShowFullIcon>());
    iconLoop->SetActive(animation.HasSettingOfType<AnimationSettingShowLoopIcon>());
    iconRemove->SetActive(animation.HasSettingOfType<AnimationSettingRemoveClothes>());
    UpdateSelectedSprite();
}

void AnimationSelectionButton::ShowIcon()
{
    engine::Sprite* icon = animationData->Icon();
    // The assignment inside the condition leaves the category's sprite in icon, so the error is
    // logged only if both are null. The image is then hidden.
    if (!icon && (icon = InfluencerModeController::Instance()->GetActiveCategorySprite()))
        engine::LogInfo("No icon found for animation: {}, using category sprite instead.", animationData->Name());
    else if (!icon)
        engine::LogError("No icon found for animation: {}", animationData->Name());
    buttonImage->SetSprite(icon);
    buttonImage->GetObject().SetActive(icon != nullptr);
}

void AnimationSelectionButton::UpdateSelectedSprite()
{
    // Both references are empty until the first InitAnimationSelection, and the button then counts
    // as not selected.
    bool isSelected =
        savableAvatar && animationData && savableAvatar->GetAnimationController()->IsAnimationActive(*animationData);
    // An item animation may be active for an item other than the selected one, so it is marked
    // only if the item it uses is the selected one.
    if (isSelected && animationData->Track() == TrackName::Item)
        isSelected =
            animationData->GetItemBase(*savableAvatar) == savableAvatar->ItemController()->SelectedItemDraggable();
    iconSelected->SetActive(isSelected);
}

void AnimationSelectionButton::OnClick()
{
    if (!InfluencerModeController::Instance()->IsInfluencerModeActive() || !savableAvatar || !animationData)
        return;
    // Toggle may lead to a rebuilt page that binds this button to something else. The local
    // reference keeps the clicked animation for the comparison below.
    const engine::Ref<AnimationData> chosen = animationData;
    AnimationChoice::Toggle(*savableAvatar, *chosen);
    // If the fallback plays instead, this button now stands for it, unless the page was rebuilt meanwhile.
    if (AnimationData* fallback = chosen->GetFallbackAnimation();
        fallback && animationData == chosen && savableAvatar->GetAnimationController()->IsAnimationActive(*fallback))
        animationData = fallback;
    UpdateSelectedSprite();
}

} // namespace InfluencerMode
