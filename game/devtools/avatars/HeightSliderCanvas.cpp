/*
 * Changes the height of the posed avatar through the weight of its height track. A moved slider
 * goes to OnSliderValueChanged, which sets the weight, remembers the skeleton and its track entry,
 * and writes the value into the saved record. Update then applies the remembered value again while
 * a pose panel exists.
 */
#include "game/devtools/avatars/HeightSliderCanvas.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/TrackName.h"
#include "game/core/records/DataManager.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/poses/InfluencerModeController.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

using InfluencerMode::InfluencerModeController;

namespace VidorudIvode {

namespace {

// Null both without a panel and with a panel that has no avatar.
SavableAvatar* PosedAvatar()
{
    const auto* panel = InfluencerModeController::Instance();
    return panel ? panel->GetSavableAvatar() : nullptr;
}

/// An avatar without a record gets one, with its height, when the room is saved.
void SaveHeight(SavableAvatar& avatar, float value)
{
    auto record = DataManager::LoadData<SavableItemData>(avatar.InstanceID(), SaveFolders::AVATARS_SLOTS_DATA);
    if (!record)
        return;
    // Replaces only the height entry; the record's other components go back as they were loaded.
    record->componentsData[AvatarHeightSavableComponent::AVATAR_HEIGHT_COMPONENT_KEY] =
        AvatarHeightSavableComponent::GetDataJSON(value);
    SavableItem::SaveData(*record);
}

} // namespace

void HeightSliderCanvas::OnSliderValueChanged(float value)
{
    SavableAvatar* avatar = PosedAvatar();
    if (!avatar)
        return;
    engine::Skeleton& skeleton = avatar->GetAnimationController()->GetSkeleton();
    const auto entry = skeleton.GetTracks().Current(TrackNameIndexExtensions::Index(TrackName::HeightTrack));
    // `slider` is assigned only after these checks, so without an avatar or a height track the
    // handle returns to its old value at the next draw.
    if (!entry)
        return;
    skeletonAnimation = skeleton;
    heightTrackEntry = entry;
    slider = entry->weight = value;
    SaveHeight(*avatar, value);
}

void HeightSliderCanvas::Update()
{
    // No skeleton is remembered until the first successful change. The entry that SetHeight
    // returns replaces the old one and is passed in at the next update.
    if (InfluencerModeController::Instance() && skeletonAnimation)
        heightTrackEntry = AvatarHeightController::SetHeight(skeletonAnimation.Get(), slider, heightTrackEntry, 0);
}

void HeightSliderCanvas::Draw()
{
    constexpr float kSliderWidth = 16; // in font heights
    Kivorra::Widgets::BeginPanel("Height", {0.68f, 0.32f});
    ImGui::SetNextItemWidth(kSliderWidth * ImGui::GetFontSize());
    // The panel works in percent and the track in fractions: 25 on the slider is passed on as
    // 0.25.
    if (float percent = slider * 100; ImGui::SliderFloat("##height", &percent, 0, 100, "%.2f%%"))
        OnSliderValueChanged(percent / 100);
    if (!PosedAvatar())
        Kivorra::Widgets::Label("Tap an avatar first", Kivorra::Widgets::kGrey);
    ImGui::End();
}

} // namespace VidorudIvode
