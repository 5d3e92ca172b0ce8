// The working sequence, and the change of hair at its end.

#include "game/locations/glam/DiziVediruRobotController.h"

#include "engine/core/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/locations/glam/GlamRobotDisplayController.h"
#include "game/locations/glam/GlamRobotItems.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"
#include "game/placement/PlacementBase.h"

#include <algorithm>
#include <utility>

using engine::Ref;
using engine::TrackEntry;

namespace VidorudIvode {

namespace {

constexpr std::string_view WORKING_ANIMATION = "00_working";
constexpr std::string_view WORKING_SPRAY_LEFT = "00_working_spray_left";
constexpr std::string_view WORKING_SPRAY_RIGHT = "00_working_spray_right";
constexpr std::string_view WORK_DONE_ANIMATION = "00_work_done";

// The two effects of one job: the cloud takes the colour of the spray, the clippings that of the
// client's hair.
struct WorkParticles {
    AvatarParticles cloud;
    AvatarParticles clippings;
};

WorkParticles ParticlesOf(GlamRobotType robot)
{
    using enum AvatarParticles;
    return robot == GlamRobotType::Barber ? WorkParticles{GlamRobotBeard, GlamRobotBeardHair}
                                          : WorkParticles{GlamRobotHairstyle, GlamRobotHairstyleHair};
}

engine::Color MainColorOf(const ColorPalette* palette)
{
    // White stands in for a missing palette, as when no spray is held or the client has no hair
    // item.
    return palette ? palette->BaseColorData().MainColor : engine::kWhite;
}

} // namespace

void DiziVediruRobotController::StartApplyingHairstyle(Hairstyle hairstyle)
{
    // Working again would restart the sequence and replace the look that is waiting to be applied.
    if (currentGlamRobotState == GlamRobotState::Working)
        return;
    // Stored before the state change, because StartWorking runs inside that call. FinishWorking
    // picks it up when the clip ends.
    itemsToApplyDuringWork = std::move(hairstyle);
    SetRobotState(GlamRobotState::Working);
}

void DiziVediruRobotController::StartWorking()
{
    // The callbacks carry their own Ref, so the same client is released at the end even if
    // sittingAvatar has changed by then.
    const Ref<SavableAvatar> client = sittingAvatar;
    if (!client)
        return SetRobotState(GlamRobotState::Idle);
    chairPlacement->BlockInteraction = true; // until the next idle
    // Lifted only after the closing clip, in the last callback of FinishWorking.
    client->GetItemBase()->AddDisableState(ItemDisableType::DisableBoth, *this);
    SetBusy(true);
    ShowFace(true);
    // The tools are remembered, so that FinishWorking stops the ones started here and does not
    // depend on what the hands hold later.
    for (const Hand hand : {Hand::LeftHand, Hand::RightHand})
        if (ActionDiziVediruRobotItemProvide* tool = ToolIn(hand))
            toolsInUse.emplace_back(tool)->PlayDragAnimation();
    PlayWorkParticles(*client);

    std::string_view clip = WORKING_ANIMATION;
    // The left spray goes before the right one, which matches the palette that colours the cloud.
    if (HoldsSpray(Hand::LeftHand))
        clip = WORKING_SPRAY_LEFT;
    else if (HoldsSpray(Hand::RightHand))
        clip = WORKING_SPRAY_RIGHT;
    PlaySound(clip == WORKING_ANIMATION ? Sound::SFX_RobotWorking : Sound::SFX_RobotWorkingSpray);
    Play(clip)->OnCompleted.Add(this, [this, client](TrackEntry&) { FinishWorking(client); });
}

void DiziVediruRobotController::PlayWorkParticles(const SavableAvatar& client) const
{
    const auto [cloud, clippings] = ParticlesOf(glamRobotType);
    const HairColors hair = glamRobotDisplayController->GetAvatarHairItemPalettes(client);
    client.ParticlesController()->PlayParticle(cloud, MainColorOf(GetCurrentHairsprayColorPalette()));
    // One colour stands for the whole head: the first palette of the first hair item. An item in
    // this map must therefore come with at least one palette.
    client.ParticlesController()->PlayParticle(
        clippings, MainColorOf(hair.empty() ? nullptr : hair.begin()->second.front().get()));
}

void DiziVediruRobotController::FinishWorking(Ref<SavableAvatar> client)
{
    // Taking the list out leaves it empty for the next job. A tool that was destroyed meanwhile is
    // skipped.
    for (const auto& tool : std::exchange(toolsInUse, {}))
        if (tool)
            tool->StopDragAnimation();
    if (client) {
        client->ParticlesController()->StopParticle(ParticlesOf(glamRobotType).cloud);
        client->ParticlesController()->StopParticle(ParticlesOf(glamRobotType).clippings);
    }
    // The look is taken out before the chair is tested, so with nobody seated it is dropped and
    // cannot reach a later client.
    if (const auto hairstyle = std::exchange(itemsToApplyDuringWork, std::nullopt); hairstyle && sittingAvatar)
        TryApplyHairstyle(*hairstyle);

    PlaySound(Sound::SFX_RobotWorkDone);
    // The new hair is already on when this clip starts. The robot stays busy until it ends and
    // then goes to Idle.
    PlayBlocking(WORK_DONE_ANIMATION, GlamRobotState::Idle)->OnCompleted.Add(this, [this, client](TrackEntry&) {
        if (client)
            client->GetItemBase()->RemoveDisableState(*this);
    });
}

void DiziVediruRobotController::TryApplyHairstyle(const Hairstyle& hairstyle)
{
    AttachmentsHandler& outfit = *sittingAvatar->GetAttachmentsHandler();
    const std::string avatarID = sittingAvatar->InstanceID();
    const std::vector<Category>& categories = glamRobotDisplayController->GetHairstyleCategories();
    // Lives to the end of the function, so the removals and the additions below fall into one
    // batch.
    const AttachmentsHandler::Batch batch(outfit);
    // Clears each category that the robot styles, including those the new look leaves out. A look
    // with one item for two categories thus empties the other.
    for (const Category category : categories)
        outfit.RemoveCurrentItem(category, false);
    // The old records go before the loop writes new ones; the other way round, this would delete
    // what has just been saved.
    AttachmentHandlerDataManager::DeleteAvatarItemDataByCategory(categories, *sittingAvatar);

    for (const auto& [item, palettes] : hairstyle) {
        // One missing item does not stop the rest of the look from being applied.
        if (!item) {
            engine::LogError("Passed in null item.");
            continue;
        }
        outfit.SetItem(item.get());
        std::vector<ColorPalette*> colors;
        std::ranges::transform(palettes, std::back_inserter(colors), [](const auto& palette) { return palette.get(); });
        // An item without palettes is saved as it is. One with palettes goes through SetItemColor,
        // which gets the avatar's ID along with the colours.
        if (colors.empty())
            AvatarStylingDataManager::SaveAddedDressUpItem(avatarID, *item);
        else
            AttachmentHandlerExtensions::SetItemColor(outfit, item->GetCategory(), colors, avatarID);
        RemovedCategoriesData::OnCategoryItemAdded(item->GetCategory(), avatarID);
    }
}

} // namespace VidorudIvode
