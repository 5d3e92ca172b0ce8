/*
 * Carries an avatar's height between the clip weight on its skeleton's height track and its saved
 * record. Restoring goes through SetHeightAlpha, which drives the skeleton, while State reads the
 * weight back, so the track and not the cached alphaValue decides what is saved. The calls that
 * take an avatar ID work on the stored record directly.
 */
#include "game/people/body/AvatarHeightSavableComponent.h"

#include "engine/core/Random.h"
#include "engine/reflection/Records.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/TrackName.h"
#include "game/core/records/DataManager.h"
#include "game/people/SavableAvatar.h"
#include "game/people/creation/AvatarHeightController.h"

namespace VidorudIvode {

namespace {

std::optional<SavableItemData> LoadAvatarRecord(const std::string& avatarID)
{
    return DataManager::LoadData<SavableItemData>(avatarID, SaveFolders::AVATARS_SLOTS_DATA);
}

} // namespace

void AvatarHeightSavableComponent::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("toddlerAvatar", toddlerAvatar);
    f.Getter("GetCurrentAlphaValue", this, &AvatarHeightSavableComponent::GetCurrentAlphaValue);
}

// Null both without a skeleton and when nothing plays on the height track, so callers need just
// the one test.
const engine::TrackEntry* AvatarHeightSavableComponent::HeightEntry() const
{
    const int track = TrackNameIndexExtensions::Index(TrackName::HeightTrack);
    return skeletonAnimation ? skeletonAnimation->GetTracks().Current(track).get() : nullptr;
}

float AvatarHeightSavableComponent::GetCurrentAlphaValue() const
{
    // With a skeleton the age is not consulted: an idle height track means 0. Without one the age
    // category alone gives the value, and anything but a toddler or baby gives 0.
    if (skeletonAnimation)
        return HeightEntry() ? HeightEntry()->weight : 0;
    const AvatarAgeCategory age = toddlerAvatar ? toddlerAvatar->GetAvatarAgeCategory() : AvatarAgeCategory::None;
    return age == AvatarAgeCategory::Toddler ? AvatarHeightController::TODDLER_SLIDER_VALUE
           : age == AvatarAgeCategory::Baby  ? AvatarHeightController::BABY_SLIDER_VALUE
                                             : 0;
}

void AvatarHeightSavableComponent::SetHeightAlpha(float value)
{
    alphaValue = value;
    AvatarHeightController::SetHeight(skeletonAnimation.Get(), value, nullptr, 1);
}

void AvatarHeightSavableComponent::SetRandomHeight() { SetHeightAlpha(engine::Random::Number(0, 1)); }

void AvatarHeightSavableComponent::LoadAvatarHeightData(const std::string& avatarID)
{
    // With no record, or a record without a height entry, the current height stays as it is.
    if (const auto record = LoadAvatarRecord(avatarID))
        if (const std::string* json = record->componentsData.Find(AVATAR_HEIGHT_COMPONENT_KEY))
            LoadComponentDataFromJSON(*json);
}

void AvatarHeightSavableComponent::SaveAvatarHeight(const std::string& avatarID, float value,
                                                    AvatarAgeCategory ageCategory)
{
    // The stored record is loaded first, so that the data of its other components survives the
    // save. Only the prefab name and the height entry are replaced.
    std::optional<SavableItemData> record = LoadAvatarRecord(avatarID);
    if (!record) {
        record.emplace();
        record->id = avatarID;
        record->isInsideOtherObject = true;
    }
    record->prefabName = PrefabNameExtensions::GetPrefabNameForAgeCategory(ageCategory);
    record->componentsData[AVATAR_HEIGHT_COMPONENT_KEY] = GetDataJSON(value);
    SavableItem::SaveData(*record);
}

std::string AvatarHeightSavableComponent::GetDataJSON(float value) { return engine::ToJson(AvatarHeightData{value}); }

void AvatarHeightSavableComponent::Restore(const AvatarHeightData& record) { SetHeightAlpha(record.alphaValue); }

AvatarHeightData AvatarHeightSavableComponent::State() const
{
    // Refreshes the cache as a side effect, which is why alphaValue is mutable.
    alphaValue = GetCurrentAlphaValue();
    return {alphaValue};
}

ComponentState AvatarHeightSavableComponent::IsModified() const
{
    // A height of 0 still counts as modified once the track has an entry; an avatar without a
    // skeleton is never reported as modified.
    return HeightEntry() ? ComponentState::Modified : ComponentState::Unmodified;
}

} // namespace VidorudIvode
