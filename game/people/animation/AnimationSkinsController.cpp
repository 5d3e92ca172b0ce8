/*
 * Follows the start, stop, removal and pause of animations and turns them into calls on the
 * avatar's outfit. An item animation changes the item skins; an emote or a chat changes the face,
 * which is built anew each time. The running emote is remembered, so that its face can be rebuilt
 * when a chat starts or ends over it. In the contest for the mouth, a chat wins over an emote, and
 * so does an item that asks for the default mouth.
 */
#include "game/people/animation/AnimationSkinsController.h"

#include "engine/core/Lists.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/ClipNames.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"

namespace VidorudIvode {

namespace {

/// Skins to show over the outfit, and the worn categories that hide meanwhile.
struct Face {
    // Without an emote both lists stay empty, and showing them leaves no emotion skins and hides
    // nothing.
    explicit Face(const AnimationData* emote)
    {
        if (emote) {
            skins = emote->SkinNames();
            hidden = emote->ExcludedSkins();
        }
    }
    void RemoveMouthSkins()
    {
        std::erase_if(skins, [](const std::string& skin) { return ClipNames::Contains(skin, "mouth"); });
    }
    void ShowOn(AttachmentsHandler& outfit) const { outfit.UpdateEmotionSkins(skins, hidden); }

    std::vector<std::string> skins;
    std::vector<Category> hidden;
};

} // namespace

AnimationSkinsController::AnimationSkinsController(AnimationController& owner) : animationController(owner)
{
    owner.OnAnimationStart.Subscribe({this, &AnimationSkinsController::OnAnimationStart}, 0);
    owner.OnAnimationStop.Add(this, &AnimationSkinsController::OnAnimationStop);
    owner.OnAnimationRemove.Add(this, &AnimationSkinsController::OnAnimationRemove);
    owner.OnAnimationPause.Add(this, &AnimationSkinsController::OnAnimationPause);
}

void AnimationSkinsController::OnAnimationStart(AnimationData& data, engine::TrackEntry&, bool)
{
    // Must come before ShowFace, which builds the face from this reference and not from the
    // animation that started.
    if (data.Track() == TrackName::Emote)
        activeEmotionsAnimation = data;
    if (data.Track() == TrackName::Item)
        ShowItemSkins(data);
    else if (data.Track() == TrackName::Emote || data.Track() == TrackName::Social)
        ShowFace(data);
    UpdateMouth(data);
}

void AnimationSkinsController::ShowItemSkins(const AnimationData& data) const
{
    std::vector<std::string> skins = data.SkinNames();
    // An animation without skins of its own shows the default one of the hands.
    if (skins.empty())
        skins.push_back(animationController.Hands().DefaultItemSkinName());
    animationController.Outfit().UpdateItemSkins(skins, data.ExcludedSkins());
}

void AnimationSkinsController::ShowFace(const AnimationData& started) const
{
    Face face(activeEmotionsAnimation.Get());
    const AnimationData* item = animationController.GetActiveAnimationData(TrackName::Item);
    // A chat hides the worn mouth. Otherwise an item with the default mouth setting takes the
    // mouth from the emote: skins "brow_up" and "mouth_open" with Mouth hidden become "brow_up"
    // alone, with the worn mouth visible.
    if (started.Track() == TrackName::Social) {
        engine::AddOnce(face.hidden, Category::Mouth);
    } else if (item && item->HasSettingOfType<AnimationSettingSetDefaultMouth>()) {
        face.RemoveMouthSkins();
        std::erase(face.hidden, Category::Mouth);
    }
    // The emote's mouth goes even if the talking skin has no name; then none is added in its
    // place.
    if (animationController.IsSocialAnimationPlaying()) {
        face.RemoveMouthSkins();
        if (std::string talking = animationController.GetAnimationsData().SocialAnimationSkinName(); !talking.empty())
            face.skins.push_back(std::move(talking));
    }
    face.ShowOn(animationController.Outfit());
}

void AnimationSkinsController::UpdateMouth(const AnimationData& started) const
{
    // Runs for a start on any track. During a chat the default mouth setting is ignored, and a
    // random social animation supplies the mouth instead.
    if (!animationController.IsSocialAnimationPlaying()) {
        if (started.HasSettingOfType<AnimationSettingSetDefaultMouth>())
            animationController.Outfit().SetDefaultMouthSkin();
    } else if (const AnimationData* social = animationController.GetAnimationsData().GetRandomSocialAnimationData()) {
        animationController.Outfit().TryEnableCustomMouth(social->SkinNames());
    }
}

void AnimationSkinsController::OnAnimationStop(AnimationData& data)
{
    if (data.Track() == TrackName::Emote) {
        activeEmotionsAnimation = nullptr;
        // A chatting avatar keeps the talking mouth.
        Face(animationController.GetActiveAnimationData(TrackName::Social)).ShowOn(animationController.Outfit());
    } else if (data.Track() == TrackName::Social) {
        // Gives the emote that still runs its whole face back, mouth included.
        Face(activeEmotionsAnimation.Get()).ShowOn(animationController.Outfit());
    }
}

/// However it ended. One that takes over has replaced the skins already, or is about to.
void AnimationSkinsController::OnAnimationRemove(AnimationData& data)
{
    if (data.Track() != TrackName::Item)
        return;
    // If another item animation is active, the skins now belong to that one and must stay.
    if (!animationController.IsAnimationActive(TrackName::Item) && !data.SkinNames().empty()) {
        for (const std::string& skin : data.SkinNames())
            animationController.Outfit().RemoveItemSkin(skin, false);
        animationController.Outfit().RefreshSkeleton();
    }
    // The item may have taken the emote's mouth, so it is put back, but not over a talking one.
    if (!animationController.IsSocialAnimationPlaying())
        ReEnableEmoteMouth();
}

void AnimationSkinsController::OnAnimationPause(AnimationData& data, bool paused)
{
    if (data.Track() == TrackName::Item && !paused)
        ReEnableEmoteMouth();
}

void AnimationSkinsController::ReEnableEmoteMouth() const
{
    // Without an active emote the mouth is left alone, but the flipped attachments are updated in
    // either case.
    if (const AnimationData* emote = animationController.GetActiveAnimationData(TrackName::Emote))
        animationController.Outfit().TryEnableCustomMouth(emote->SkinNames());
    animationController.Outfit().UpdateFlippedAttachments();
}

} // namespace VidorudIvode
