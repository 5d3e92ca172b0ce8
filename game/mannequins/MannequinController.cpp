/*
 * Builds a mannequin's body skin from a skin of the skeleton and the body sprites, and combines it
 * with the outfit that the attachments handler draws. Created passes the ID to the receivers and
 * then builds the body, which must exist before a combined skin can be made. AddItem and
 * RemoveItem change the outfit and the records but not the combined skin, so the caller finishes a
 * set of changes with a refresh. SetLoadingState hides the renderers, and on the way back
 * refreshes before it tells the listeners.
 */
#include "game/mannequins/MannequinController.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/animation/SpineExtensions.h"
#include "game/mannequins/ActionMannequinStylingItemReceiver.h"
#include "game/mannequins/MannequinMakeupReceivers.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"

namespace VidorudIvode {

namespace {

constexpr std::string_view kSpriteFolder = "Assets/Sprites/DressUp/mannequin/";

/// Every other slot takes the sprite of its own name.
std::string_view SpriteNameOf(std::string_view slotName)
{
    // These two slots borrow a sprite, so for body_mannequin_01_extra the file loaded is
    // body_mannequin_01.png.
    if (slotName == "body_mannequin_01_extra")
        return "body_mannequin_01";
    if (slotName == "head_moving_mannequin_01")
        return "long_neck_mannequin_01";
    return slotName;
}

} // namespace

void CustomColorPaletteData::Fields(engine::FieldVisitor& f)
{
    f("colorPalette", colorPalette);
    f("sliderValue", sliderValue);
}

void MannequinDefaultItemEntry::Fields(engine::FieldVisitor& f)
{
    f("Item", Item);
    f("ColorPalettes", ColorPalettes);
    f("ForceEquip", ForceEquip);
}

void MannequinController::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("mannequinType", mannequinType);
    f("mannequinConfiguration", mannequinConfiguration);
    f("sourceMaterial", sourceMaterial);
    f("attachmentsHandler", attachmentsHandler);
    f("mannequinID", mannequinID);
    f("receivers", receivers);
    f("dressupItemReceivers", dressupItemReceivers);
    f("brushReceivers", brushReceivers);
    f("colorReceivers", colorReceivers);
    f("defaultItems", defaultItems);
    f("hideWhileLoading", hideWhileLoading);
    f("OnMannequinLoaded", OnMannequinLoaded);
    f.Shown("isCurrentlyLoading", isCurrentlyLoading);
}

void MannequinController::Validate()
{
    if (!attachmentsHandler)
        attachmentsHandler = Get<AttachmentsHandler>();
}

void MannequinController::Created()
{
    SetReceiversID();
    Initialize();
    ApplyMannequinSkin();
}

void MannequinController::SetReceiversID()
{
    // Only this list gets a warning when it is empty.
    if (receivers.empty())
        engine::LogWarning(
            "No MannequinStylingItemReceivers found on mannequin '{}'. Drag and drop functionality won't work.",
            Name());
    // The four lists hold different types, so the lambda is generic and asks only for a
    // MannequinID member.
    const auto handOver = [this](const auto& list) {
        for (const auto& receiver : list)
            if (receiver)
                receiver->MannequinID = mannequinID;
    };
    handOver(receivers);
    handOver(dressupItemReceivers);
    handOver(brushReceivers);
    handOver(colorReceivers);
}

// The body

void MannequinController::Initialize()
{
    if (!skeletonAnimation)
        return engine::LogError("SkeletonAnimation is null");
    skeletonAnimation->SetColor(engine::kWhite);
}

void MannequinController::ApplyMannequinSkin()
{
    if (!skeletonAnimation || !skeletonAnimation->Data())
        return engine::LogError("Cannot apply mannequin skin: skeleton is null");
    if (!mannequinConfiguration)
        return engine::LogError("MannequinConfiguration is not assigned!");
    const MannequinTypeConfig* config = mannequinConfiguration->GetConfiguration(mannequinType);
    if (!config)
        return;
    const auto skin = skeletonAnimation->Data()->FindSkin(config->SkinName);
    if (!skin)
        return engine::LogError("Skin '{}' not found!", config->SkinName);
    // The sprites go into a new skin made from the found one, so the skin in the skeleton's data
    // keeps its own attachments.
    mannequinBaseSkin = std::make_shared<engine::Skin>(config->SkinName + "-custom", *skin);
    for (const std::string& slotName : config->attachmentNames)
        ApplyBodySprite(slotName);
    Show(mannequinBaseSkin);
}

void MannequinController::ApplyBodySprite(const std::string& slotName)
{
    // No waiting is needed: the intro ends only when the Clothes bundle is open.
    const std::string_view spriteName = SpriteNameOf(slotName);
    auto* sprite =
        dynamic_cast<engine::Sprite*>(engine::Assets::Load(fmt::format("{}{}.png", kSpriteFolder, spriteName)));
    // A failed load and an asset that is no sprite both end here as null. Only a slot with a
    // sprite of its own name reports it; a borrowing slot silently stays as the skin has it.
    if (!sprite) {
        if (spriteName == slotName)
            engine::LogError("Sprite Not found");
        return;
    }
    // The body's own entry comes first, as it has the body's colour.
    const engine::SkeletonData& data = *skeletonAnimation->Data();
    const int slot = data.FindSlot(slotName);
    auto attachment = mannequinBaseSkin->Find(slot, slotName);
    // The search stops at the first skin that has the slot's entry; if none has, the slot is left
    // alone.
    for (auto skin = data.Skins().begin(); !attachment && skin != data.Skins().end(); ++skin)
        attachment = (*skin)->Find(slot, slotName);
    // A clone is stored, because the entry found may belong to another skin.
    if (attachment)
        mannequinBaseSkin->Set(
            slot, slotName,
            AttachmentHandlerExtensions::GetRemappedClone(*attachment, *sprite, Borrowed(sourceMaterial.Get())));
}

void MannequinController::Show(std::shared_ptr<const engine::Skin> skin)
{
    skeletonAnimation->SetSkin(std::move(skin));
    skeletonAnimation->SetColor(engine::kWhite);
    SpineExtensions::ForceUpdateSkeleton(*skeletonAnimation);
}

void MannequinController::RefreshCombinedSkin()
{
    if (!skeletonAnimation || !mannequinBaseSkin)
        return engine::LogError("Cannot refresh combined skin: skeleton or mannequinBaseSkin is null");
    auto combined = std::make_shared<engine::Skin>("combined-skin", *mannequinBaseSkin);
    // The skin now on the skeleton counts as the outfit. If it is the body alone, there is nothing
    // to merge; if it is an earlier combined skin, all its pieces come along, so a piece taken off
    // disappears only once the outfit's skin has been rebuilt.
    if (const engine::Skin* outfit = skeletonAnimation->GetSkin(); outfit && outfit != mannequinBaseSkin.get())
        combined->Merge(*outfit);
    Show(std::move(combined));
}

void MannequinController::Refresh()
{
    if (!skeletonAnimation || !mannequinBaseSkin)
        return;
    // This puts the outfit's own skin back on the skeleton, where RefreshCombinedSkin then reads
    // it.
    if (attachmentsHandler)
        attachmentsHandler->RefreshSkeleton();
    RefreshCombinedSkin();
}

void MannequinController::SetLoadingState(bool isLoading)
{
    // Without hideWhileLoading, IsLoading stays false and OnMannequinLoaded is not raised from
    // here.
    if (!hideWhileLoading)
        return;
    isCurrentlyLoading = isLoading;
    if (skeletonAnimation)
        for (engine::Renderer* renderer : skeletonAnimation->GetAllInChildren<engine::Renderer>(true))
            renderer->SetEnabled(!isLoading);
    if (isLoading)
        return;
    // Listeners of OnMannequinLoaded are called last, so they find the combined skin in place.
    Refresh();
    OnMannequinLoaded();
}

// The outfit

void MannequinController::AddItem(ItemBaseSO* item, const DressUpItemData* colors)
{
    if (!item)
        return engine::LogError("Cannot add null item to mannequin");
    const Category category = item->GetCategory();
    attachmentsHandler->SetItem(
        item, {.dressUpItemData = colors, .trySetMissingItem = false, .tryRemoveSelectedItem = false});
    RemovedCategoriesData::OnCategoryItemAdded(category, mannequinID);
}

void MannequinController::RemoveItem(Category category)
{
    RemovedCategoriesData::OnCategoryItemRemoved(category, mannequinID);
    attachmentsHandler->RemoveCurrentItem(category);
    // The jacket is off by now, so the sleeves are applied to what is worn without it.
    if (category == Category::Jacket)
        attachmentsHandler->TryReApplySleeves();
    AvatarStylingDataManager::TryDeleteAddedItemsByCategory(mannequinID, {category});
}

} // namespace VidorudIvode
