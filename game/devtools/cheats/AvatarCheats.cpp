/*
 * Carries out the developer buttons for avatars. The debugging switches flip a stored preference
 * and then have every overlay manager that they find act on it. The creation button starts a
 * routine that saves a new avatar's record and height, loads the avatar from that record, places
 * it near the camera, dresses it and saves the outfit. The routine stops early if the record or
 * the loaded item is missing.
 */
#include "game/devtools/cheats/AvatarCheats.h"

#include "engine/core/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/scene/FindAll.h"
#include "game/core/records/DataManager.h"
#include "game/devtools/avatars/AvatarDebugManager.h"
#include "game/items/ItemDraggable.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/ScenesManagement.h"

using engine::Random;

namespace VidorudIvode {

namespace {

// Only adults get a random height, between 0 and 1; the other ages have one fixed slider value
// each.
float HeightFor(AvatarAgeCategory age)
{
    if (age == AvatarAgeCategory::Adult)
        return Random::Number(0, 1);
    return age == AvatarAgeCategory::Toddler ? AvatarHeightController::TODDLER_SLIDER_VALUE
                                             : AvatarHeightController::BABY_SLIDER_VALUE;
}

engine::Routine CreateAvatar(AvatarAgeCategory age)
{
    const std::string id = AvatarRoster::SaveNewAvatarData(age);
    // The height is saved before the record is read back, because the avatar is then loaded from
    // that copy of the record.
    AvatarHeightSavableComponent::SaveAvatarHeight(id, HeightFor(age), age);
    const auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::AVATARS_SLOTS_DATA);
    if (!record)
        co_return;
    const engine::Ref<SavableItem> avatar = co_await SavableItemLoader::LoadItem(*record, nullptr, false);
    if (!avatar)
        co_return; // it waits in the avatar bar, in the default outfit

    auto& item = *avatar->Get<ItemDraggable>();
    item.GetTransform().SetPosition(engine::Camera::Main()->GetTransform().Position().XY());
    // The random offset spreads the avatars out, so that several made in a row seldom aim at the
    // same spot.
    item.FindNewPlacementAtCameraCenter({Random::Number(-4, 4), Random::Number(-4, 1), 0});
    AvatarsSceneDataManager::UpdateAvatarScene(item);

    auto& outfit = *avatar->Get<AttachmentsHandler>();
    outfit.SetAge(age);
    outfit.RandomizeAvatar(true, 0);
    // Has to come before the loop, which saves under the same id: afterwards it would delete the
    // new outfit too.
    DataManager::DeleteDataFolder<DressUpItemData>(id); // the outfit that everybody begins with
    for (const DressUpItemData& worn : outfit.GetItems())
        DataManager::SaveData(worn.itemID, worn, id);
}

} // namespace

bool CheatAvatarDebugging::IsSelected() const { return engine::Preferences::Whole(PreferenceKey()) == 1; }

void CheatAvatarDebugging::OnButtonClick()
{
    const bool on = !IsSelected();
    // Stored before the managers are told, as the overlays read the preference and not `on`. The
    // argument only decides whether a missing overlay is made, so switching one list off leaves
    // the overlay up while the other is on.
    engine::Preferences::Set(PreferenceKey(), on ? 1 : 0);
    for (AvatarDebugManager* manager : engine::FindAll<AvatarDebugManager>(true))
        manager->EnableAvatarDebugging(on);
}

const char* CheatAnimationDebugging::PreferenceKey() const { return AvatarDebug::kAnimationsKey; }
const char* CheatSkinsDebugging::PreferenceKey() const { return AvatarDebug::kSkinsKey; }

void CheatSkinsDebugging::OnButtonClick()
{
    // The base class goes first so that the overlay is active by the time of the refresh; until
    // then ShownOverlay returns null and there is nowhere to list the skins.
    CheatAvatarDebugging::OnButtonClick();
    if (IsSelected()) // the skins are listed while they are merged
        for (const AvatarDebugManager* manager : engine::FindAll<AvatarDebugManager>())
            manager->Get<AttachmentsHandler>()->RefreshSkeleton();
}

void CheatCreateNewAvatar::Fields(engine::FieldVisitor& f)
{
    CheatButton::Fields(f);
    f("avatarAgeCategory", avatarAgeCategory);
}

void CheatCreateNewAvatar::OnButtonClick()
{
    if (SceneNamesExtensions::IsAreaScene(ScenesManagement::GetActiveSceneNameEnum()))
        StartRoutine(CreateAvatar(avatarAgeCategory));
}

void CheatHeightSlider::Fields(engine::FieldVisitor& f)
{
    CheatButton::Fields(f);
    f("sliderCanvas", sliderCanvas);
}

} // namespace VidorudIvode
