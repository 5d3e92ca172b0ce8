// Merges the worn items and the skins of animations into the one skin that the skeleton shows.

#include "game/people/outfits/AttachmentsHandler.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/SpineExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/names/TrackName.h"
#include "game/devtools/avatars/AvatarDebugManager.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"

#include <algorithm>
#include <array>

namespace VidorudIvode {

// The order counts here: GetCustomSkin refills flippable, which UpdateFlippedAttachments then
// reads, and the forced update comes after the baby clip so that it works with the new scale.
// White at the end undoes the clear colour of InitSkin, so a reset figure appears only with its
// new skin on.
void AttachmentsHandler::RefreshSkeleton()
{
    skeletonAnimation->SetSkin(GetCustomSkin());
    UpdateFlippedAttachments();
    UpdateBabyHeight();
    SpineExtensions::ForceUpdateSkeleton(*skeletonAnimation);
    skeletonAnimation->SetColor(engine::kWhite);
}

/// A baby is the toddler skeleton in a wrap, scaled down by a clip on the height track, which toddlers leave free.
void AttachmentsHandler::UpdateBabyHeight()
{
    constexpr std::string_view kBabyClip = "05miscellaneous/height/baby";
    engine::Tracks& tracks = skeletonAnimation->GetTracks();
    const int track = TrackNameIndexExtensions::Index(TrackName::HeightTrack);
    const engine::Tracks::Entry current = tracks.Current(track);
    const bool isScaledDown = current && current->ClipName() == kBabyClip;
    // When clip and age agree nothing is touched, so repeated refreshes do not restart the clip.
    // Below, the two differ; a mix time of zero makes a new baby small at once instead of over a
    // blend.
    if (isScaledDown == AttachmentHandlerExtensions::IsBaby(*this))
        return;
    if (isScaledDown)
        tracks.Clear(track);
    else if (const engine::Tracks::Entry entry = tracks.Play(track, kBabyClip, true))
        entry->mixSeconds = 0;
}

void AttachmentsHandler::TryRefreshSkeleton()
{
    if (assetLoadingCount == 0)
        RefreshSkeleton();
}

// Two nested batches take the count through 100, 200, 100 and 0, and only the last step rebuilds
// the skin. Each increase needs its matching decrease, or TryRefreshSkeleton keeps doing nothing.
void AttachmentsHandler::IncreaseAssetLoadingCount(int amount)
{
    assetLoadingCount += amount;
    TryRefreshSkeleton();
}

/// Also collects the direction-specific attachments of the visible items.
std::shared_ptr<engine::Skin> AttachmentsHandler::GetCustomSkin()
{
    const auto* debugManager = Get<AvatarDebugManager>();
    AvatarDebug* overlay = debugManager ? debugManager->ShownOverlay() : nullptr;
    if (overlay)
        overlay->ClearSkinInfo();
    const std::array sets{&itemSkinsData, &emotionSkinsData, &customSkinsData};
    auto skin = std::make_shared<engine::Skin>("custom-skin");
    // Refilled below from the items that are not hidden; without the reset, pieces taken off
    // earlier would stay in it.
    flippable.Reset();
    for (const std::shared_ptr<SkinData>& worn : skinsData) {
        // One set is enough to hide an item. If the emotion set excludes Mouth, the worn mouth
        // gives neither its skin nor flippable pieces, yet it stays in skinsData and returns once
        // the exclusion is gone.
        if (std::ranges::any_of(sets,
                                [&](const AnimationSkinsData* set) { return set->Excludes(worn->GetCategory()); }))
            continue;
        skin->Merge(worn->GetSkin());
        if (overlay)
            overlay->AddActiveSkin(worn->GetSkin().Name());
        for (const LastItemData& picture : worn->Placed())
            if (picture.data->direction != AttachmentDirection::None)
                flippable.TryAddData({picture.SkinName, picture.SlotIndex, picture.attachment},
                                     picture.data->direction);
    }
    for (const AnimationSkinsData* set : sets)
        for (const auto& over : set->skins) {
            // Matched by name: a copy made by GetOwnSkin is merged instead, so changes to it show
            // here and leave the shared skin alone.
            const auto own = std::ranges::find(ownSkins, over->Name(), &engine::Skin::Name);
            skin->Merge(own == ownSkins.end() ? *over : *own);
            if (overlay && set == &itemSkinsData)
                overlay->AddItemSkin(over->Name());
            else if (overlay && set == &emotionSkinsData)
                overlay->AddActiveSkin(over->Name());
        }
    return skin;
}

// Facing

bool AttachmentsHandler::IsFlipped() const
{
    const auto* facing = savableAvatar ? savableAvatar->Get<FlipOnDragController>() : nullptr;
    return facing && facing->IsFlipped();
}

/// Clips never change what a slot shows at rest, so this is needed only after a turn or a new skin.
void AttachmentsHandler::SetFlippedAttachments(bool flipped) { flippable.Show(*skeletonAnimation, flipped, false); }

// The skins of animations

engine::Skin& AttachmentsHandler::GetOwnSkin(const engine::Skin& shared)
{
    // The first request for a name copies the shared skin, and later ones return that same copy.
    // The container has to be a list: adding another copy does not move the earlier ones, so
    // references handed out stay valid.
    const auto own = std::ranges::find(ownSkins, shared.Name(), &engine::Skin::Name);
    return own == ownSkins.end() ? ownSkins.emplace_back(shared) : *own;
}

// A false return comes before any removal or refresh, so previousSkins stay in the set then. The
// default skin skips the duplicate check and leaves that case to AddSkin.
bool AttachmentsHandler::AddItemSkin(std::string_view skinName, bool refreshSkeleton, const SkinNames& previousSkins)
{
    const bool isDefault = skinName == kDefaultItemSkin;
    if (!isDefault && itemSkinsData.HasSkin(skinName))
        return false;
    if (!itemSkinsData.AddSkin(SpineExtensions::FindSkin(*skeletonAnimation, skinName)))
        return false;
    if (!isDefault)
        itemSkinsData.RemoveSkinByName(kDefaultItemSkin);
    // The new skin must be in the set before these go. If "b" replaces "a", removing "a" first
    // would leave at most the default, and RemoveItemSkin would clear the list of categories that
    // the animation hides.
    for (const std::string& previous : previousSkins)
        RemoveItemSkin(previous, false);
    if (refreshSkeleton)
        RefreshSkeleton();
    return true;
}

void AttachmentsHandler::RemoveItemSkin(std::string_view skinName, bool refreshSkeleton)
{
    Log::MessageFormat({LogArea::AvatarSkins, this}, "RemoveItemSkin {0}", skinName);
    itemSkinsData.RemoveSkinByName(skinName);
    // What the skins of an item animation have replaced, such as the mouth, returns with the last of them.
    const auto isDefault = [](const auto& skin) { return skin->Name() == kDefaultItemSkin; };
    // all_of is also true for an empty set, so the hidden categories return when nothing is left
    // as well as when only the default is. Removing the default itself leaves them hidden.
    if (skinName != kDefaultItemSkin && std::ranges::all_of(itemSkinsData.skins, isDefault))
        itemSkinsData.ExcludedSkinsList.clear();
    if (refreshSkeleton)
        RefreshSkeleton();
}

// The item set comes last because RemoveItemSkin does the one refresh, which has to see all three
// sets already changed.
void AttachmentsHandler::RemoveSkin(std::string_view skinName, bool refreshSkeleton)
{
    emotionSkinsData.RemoveSkinByName(skinName);
    customSkinsData.RemoveSkinByName(skinName);
    RemoveItemSkin(skinName, refreshSkeleton);
}

void AttachmentsHandler::UpdateItemSkins(const SkinNames& skinNames, const Categories& excludedCategories)
{
    UpdateAnimationSkinsList(itemSkinsData, skinNames, excludedCategories);
}

void AttachmentsHandler::UpdateEmotionSkins(const SkinNames& skinNames, const Categories& excludedCategories)
{
    UpdateAnimationSkinsList(emotionSkinsData, skinNames, excludedCategories);
}

void AttachmentsHandler::UpdateCustomSkins(const SkinNames& skinNames, const Categories& excludedCategories)
{
    UpdateAnimationSkinsList(customSkinsData, skinNames, excludedCategories);
}

void AttachmentsHandler::UpdateAnimationSkinsList(AnimationSkinsData& set, const SkinNames& skinNames,
                                                  const Categories& excluded)
{
    // Drops the old skins and the old hidden categories together, so empty arguments clear the
    // set.
    set = {{}, excluded};
    for (const std::string& name : skinNames)
        set.AddSkin(SpineExtensions::FindSkin(*skeletonAnimation, name));
    RefreshSkeleton();
}

void AttachmentsHandler::TryEnableCustomMouth(const SkinNames& skinNames)
{
    if (!emotionSkinsData.Excludes(Category::Mouth))
        emotionSkinsData.ExcludedSkinsList.push_back(Category::Mouth);
    bool hasAdded = false;
    for (const std::string& name : skinNames)
        if (const auto skin =
                emotionSkinsData.HasSkin(name) ? nullptr : SpineExtensions::FindSkin(*skeletonAnimation, name)) {
            Log::MessageFormat({LogArea::AvatarSkins, this}, "Add SkinData {0} ", skin->Name());
            hasAdded = emotionSkinsData.AddSkin(skin);
        }
    if (hasAdded)
        RefreshSkeleton();
}

void AttachmentsHandler::SetDefaultMouthSkin()
{
    const auto isMouth = [](const auto& skin) { return skin->Name().find("mouth") != std::string::npos; };
    if (std::erase_if(emotionSkinsData.skins, isMouth) == 0)
        return;
    Log::Message("SetDefaultMouthSkin", {LogArea::AvatarSkins, this});
    // Has to happen before the refresh, which would otherwise leave the worn mouth out again.
    std::erase(emotionSkinsData.ExcludedSkinsList, Category::Mouth);
    RefreshSkeleton();
}

} // namespace VidorudIvode
