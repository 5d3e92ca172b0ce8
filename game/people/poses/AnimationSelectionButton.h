/*
 * Declares the button that the animation panel fills anew for each page; it holds references to
 * its current animation and avatar.
 */
#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/poses/AnimatedButtonAppearance.h"
#include "game/people/poses/Forward.h"

namespace InfluencerMode {

/// Plays one animation on the panel's avatar, or stops it.
class AnimationSelectionButton final : public AnimatedButtonAppearance {
public:
    void InitAnimationSelection(VidorudIvode::AnimationData& animation, VidorudIvode::SavableAvatar& avatar);
    // Null before the first InitAnimationSelection. After a click it may be the fallback of the
    // animation that was passed in.
    VidorudIvode::AnimationData* GetAnimationData() const { return animationData.Get(); }
    void MakeInteractable(bool on);
    // Reads the avatar's state at the moment of the call, so it has to be called again after the
    // active animations change.
    void UpdateSelectedSprite();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void ShowIcon();
    void OnClick();

    engine::Ref<engine::UiImage> buttonImage;
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Object> iconLoop;
    engine::Ref<engine::Object> iconCheckmark;
    engine::Ref<engine::Object> iconRemove;
    engine::Ref<engine::Object> iconSelected;

    engine::Ref<VidorudIvode::AnimationData> animationData;
    engine::Ref<VidorudIvode::SavableAvatar> savableAvatar;
};

} // namespace InfluencerMode
