/*
 * Turns an avatar's current look into a still picture of its head for the panel's button.
 * InitAvatar picks the skeleton for the avatar's age, dresses it in a skin built by HeadSkinOf,
 * strips the clothes that depend on facing, and captures the result as a sprite. The skeleton is
 * switched on just for the capture, and a later change of outfit needs another call.
 */
#include "game/people/poses/InfluencerModeAvatar.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/UiImage.h"
#include "game/animation/SpineExtensions.h"
#include "game/lights/LitColorBase.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"

#include <algorithm>

using namespace VidorudIvode;
using engine::Skin;
using LightsSystem::LitColorBase;

namespace InfluencerMode {

namespace {

// Names are compared whole, so a part of the body skin must match one of these exactly to stay in
// the picture.
constexpr std::string_view ALLOWED_ATTACHMENTS[] = {"head_01", "ear_left_01", "ear_right_01"};
constexpr std::string_view HAIR_MASK_SKIN_NAME = "hair_back_mask"; // shoulders that cover the back hair
constexpr float kCapturePercent = 50;                              // on a screen of the design height

// The body is filtered before anything else is merged, so the list of allowed names limits the
// body alone. The hair mask and the worn head items come in afterwards with all their entries.
std::shared_ptr<Skin> HeadSkinOf(const AttachmentsHandler& outfit, const Skin* hairMask)
{
    auto skin = std::make_shared<Skin>("avatar");
    if (const SkinData* body = outfit.GetSkinData(Category::Body)) {
        skin->Merge(body->GetSkin());
        skin->RemoveIf(
            [](const Skin::Entry& entry) { return std::ranges::count(ALLOWED_ATTACHMENTS, entry.name) == 0; });
    }
    if (hairMask)
        skin->Merge(*hairMask);
    for (const auto& worn : outfit.GetSkinsData())
        if (worn->GetCategory() != Category::Body && CategoryExtensions::IsAvatarHeadCategory(worn->GetCategory()))
            skin->Merge(worn->GetSkin());
    return skin;
}

/// Clothes have pictures for one facing, too, such as the print of a shirt.
void RemoveClothesFrom(engine::Skeleton& head, const AttachmentsHandler& outfit)
{
    for (const auto& worn : outfit.GetSkinsData())
        if (!CategoryExtensions::IsAvatarHeadCategory(worn->GetCategory()))
            for (const LastItemData& picture : worn->Placed())
                if (const int slot = head.Data()->FindSlot(picture.SkinName);
                    slot >= 0 && picture.data->direction != AttachmentDirection::None)
                    head.SetAttachment(slot, nullptr);
}

} // namespace

void InfluencerModeAvatar::AvatarData::Fields(engine::FieldVisitor& f)
{
    f("SkeletonAnimation", SkeletonAnimation);
    f("AgeCategory", AgeCategory);
}

void InfluencerModeAvatar::Fields(engine::FieldVisitor& f)
{
    f("avatarsData", avatarsData);
    f("icon", icon);
}

void InfluencerModeAvatar::InitAvatar(SavableAvatar& avatar)
{
    const AvatarAgeCategory age = avatar.GetAvatarAgeCategory();
    // The first entry that shares the age wins, so the order of the list matters if two entries
    // overlap.
    const auto data =
        std::ranges::find_if(avatarsData, [age](const AvatarData& entry) { return Share(entry.AgeCategory, age); });
    if (data == avatarsData.end())
        return engine::LogError("No avatar data found for age category {}", engine::NameOf(age));
    GetObject().SetActive(true);

    const AttachmentsHandler& outfit = *avatar.GetAttachmentsHandler();
    engine::Skeleton& head = *data->SkeletonAnimation;
    head.GetObject().SetActive(true);
    // Ages that share nothing with Adult get no mask, and HeadSkinOf then skips that merge.
    const auto hairMask = Share(age, AvatarAgeCategory::Adult) ? head.Data()->FindSkin(HAIR_MASK_SKIN_NAME) : nullptr;
    head.SetSkin(HeadSkinOf(outfit, hairMask.get()));
    outfit.SetFlippedAttachmentsOn(head, false); // the icon is never mirrored
    // Comes after the facing pictures are set, as these can include clothes that the head skin
    // left out.
    RemoveClothesFrom(head, outfit);
    SpineExtensions::ForceUpdateSkeleton(head);
    // The percentage shrinks as the screen grows: at the design height it is 50, at twice that
    // height 25.
    picture = SpineExtensions::CaptureSpineAsSprite(head, engine::Screen::kDesignHeight / engine::Screen::Size().y *
                                                              kCapturePercent);
    head.GetObject().SetActive(false);

    // The icon is handed a plain pointer, while the member keeps shared ownership of the sprite.
    icon->SetSprite(picture.get());
    const auto* light = outfit.GetSkeleton().Get<LitColorBase>();
    // The icon follows the light on the avatar's own skeleton, with 1 as the factor when that has
    // no light component.
    if (auto* tint = icon->Get<LitColorBase>())
        tint->OverrideLight(light ? light->LightFactor() : 1);
}

} // namespace InfluencerMode
