/*
 * Runs one slot of the avatar selection row, which either shows a saved avatar to edit or offers
 * to make a new one. A slot begins as an offer; setting an ID and then loading turns it into an
 * avatar, with the figure chosen from the saved record. Both kinds of tap end in the customization
 * scene, after the roster has been told which avatar is meant or has saved a new one.
 */
#include "game/people/creation/selection/AvatarSelectionSlot.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/people/AvatarRoster.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/saving/SavableItemData.h"
#include "game/scenes/ScenesManagement.h"
#include "game/widgets/buttons/SpriteButton.h"

#include <algorithm>
#include <string>

namespace VidorudIvode {

void AvatarSelectionSlot::AttachmentsHandlerData::Fields(engine::FieldVisitor& f)
{
    f("handler", handler);
    f("ageCategory", ageCategory);
}

void AvatarSelectionSlot::Fields(engine::FieldVisitor& f)
{
    f("btnNewAvatar", btnNewAvatar);
    f("btnNewAvatarCharacter", btnNewAvatarCharacter);
    f("btnCustomizeAvatar", btnCustomizeAvatar);
    f("avatarHeightSavableComponent", avatarHeightSavableComponent);
    f("attachmentsHandlers", attachmentsHandlers);
    f.Shown("avatarID", avatarID);
}

void AvatarSelectionSlot::Created()
{
    btnNewAvatar->OnClick.Add(this, &AvatarSelectionSlot::CreateNewAvatar);
    btnNewAvatarCharacter->OnClick.Add(this, &AvatarSelectionSlot::CreateNewAvatar);
    btnCustomizeAvatar->OnClick.Add(this, &AvatarSelectionSlot::EditAvatar);
    // LoadAvatar undoes this, so it must run after Created, or a filled slot would show the offer
    // again.
    ToggleNewAvatarButton(true);
}

void AvatarSelectionSlot::SetCurrentAvatarID(const std::string& id)
{
    // Must be set before LoadAvatar, which uses it both to choose the figure and to load it.
    avatarID = id;
    avatarHeightSavableComponent->LoadAvatarHeightData(id);
}

void AvatarSelectionSlot::ToggleNewAvatarButton(bool showNew)
{
    // Only these two trade places; btnNewAvatar is not switched here and keeps its state in a
    // filled slot.
    btnCustomizeAvatar->GetObject().SetActive(!showNew);
    btnNewAvatarCharacter->GetObject().SetActive(showNew);
}

AttachmentsHandler* AvatarSelectionSlot::FindFigure() const
{
    const auto record = DataManager::LoadData<SavableItemData>(avatarID, SaveFolders::AVATARS_SLOTS_DATA);
    // An avatar without a record counts as an adult. With a record, any prefab name other than
    // AVATAR_PREFAB_NAME leads to the toddler figure.
    const bool isAdult = !record || record->prefabName == PrefabNameExtensions::AVATAR_PREFAB_NAME;
    // The first fitting entry wins, so the order of the list matters if two entries fit.
    const auto figure = std::ranges::find_if(attachmentsHandlers, [&](const AttachmentsHandlerData& data) {
        return isAdult ? data.ageCategory == AvatarAgeCategory::Adult
                       : Share(data.ageCategory, AvatarAgeCategory::Toddler);
    });
    return figure == attachmentsHandlers.end() ? nullptr : figure->handler.Get();
}

void AvatarSelectionSlot::LoadAvatar()
{
    // Switched before the figure is looked up, so a slot whose figure is missing still offers
    // editing.
    ToggleNewAvatarButton(false);
    AttachmentsHandler* figure = FindFigure();
    if (!figure)
        return engine::LogWarning("No AttachmentsHandler found for avatarID: {}", avatarID);
    figure->GetObject().SetActive(true);
    figure->LoadAvatar(avatarID);
}

void AvatarSelectionSlot::CreateNewAvatar()
{
    if (ScenesManagement::Instance()->IsLoading()) // a second tap must not make a second avatar
        return;
    // A new avatar starts as an adult, whatever figures the slot holds.
    AvatarRoster::SaveNewAvatarData(AvatarAgeCategory::Adult);
    TrackNewAvatarCreated();
    OpenCustomizationScene();
}

void AvatarSelectionSlot::EditAvatar()
{
    if (ScenesManagement::Instance()->IsLoading())
        return;
    // The selection has to be made before the scene opens. The loading check above keeps a late
    // tap on another slot from changing it while that scene loads.
    AvatarRoster::Select(avatarID);
    OpenCustomizationScene();
}

void AvatarSelectionSlot::OpenCustomizationScene()
{
    ScenesManagement::Instance()->LoadScene(SceneNames::AvatarCustomization);
}

void AvatarSelectionSlot::TrackNewAvatarCreated()
{
    using namespace RuvuDiverAnalytics;
    // Sent from CreateNewAvatar alone, so opening an existing avatar is not counted.
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::CHARACTER_CREATION,
                                         SubCategories::CHARACTERS_CREATED, " characters_created"},
                                        Intervals::INTERVAL_1, Limits::LIMIT_100);
}

} // namespace VidorudIvode
