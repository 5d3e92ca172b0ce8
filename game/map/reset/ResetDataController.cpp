/*
 * Runs reset mode on the town map and the deletion of all areas. ToggleResetDataUI is the one
 * place that changes the mode: it flips the flag, tells the building buttons through a static
 * event, and updates the background, the reset-all button, the popups and the icon. A full
 * deletion goes through a popup and then the loading screen, which is handed the deletion as a
 * callback. The static functions at the end change saved records and do not touch reset mode.
 */
#include "game/map/reset/ResetDataController.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/map/reset/ResetDataPopup.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/scenes/LoadingScreenController.h"

namespace VidorudIvode {

namespace {

// Not a member, so building buttons can subscribe without needing the controller instance.
engine::PerRun<engine::Event<bool>> onToggleResetDataUI;

} // namespace

engine::Event<bool>& ResetDataController::OnToggleResetDataUI() { return *onToggleResetDataUI; }

void ResetDataController::Fields(engine::FieldVisitor& f)
{
    f("resetButton", resetButton);
    f("resetAll", resetAll);
    f("gridBackground", gridBackground);
    f("resetButtonImage", resetButtonImage);
    f("resetButtonSprite", resetButtonSprite);
    f("closeButtonSprite", closeButtonSprite);
    f("popupResetAllData", popupResetAllData);
    f("popupResetAreaData", popupResetAreaData);
    f.Shown("resetDataUIActive", resetDataUIActive);
}

void ResetDataController::Created()
{
    MonoSingleton::Created();
    resetButton->OnClick.Add(this, &ResetDataController::ToggleResetDataUI);
    resetAll->OnClick.Add(this, &ResetDataController::OpenConfirmationPopupForAll);
    gridBackground->SetEnabled(false);
    resetAll->GetObject().SetActive(false);
}

void ResetDataController::Started()
{
    if (IntroManager* intro = IntroManager::Instance())
        intro->OnIntroStateChanged.Add(this, &ResetDataController::OnIntroStateChanged);
}

/// Leaving the map for the title screen ends reset mode.
void ResetDataController::OnIntroStateChanged(IntroState state)
{
    // The flag check matters because toggling while the mode is off would turn it on.
    if (resetDataUIActive && state != IntroState::Map)
        ToggleResetDataUI();
}

void ResetDataController::ToggleResetDataUI()
{
    resetDataUIActive = !resetDataUIActive;
    OnToggleResetDataUI()(resetDataUIActive);
    gridBackground->SetEnabled(resetDataUIActive);
    resetAll->GetObject().SetActive(resetDataUIActive);
    // Both popups are closed in either direction, which also drops a pending confirm action.
    popupResetAllData->ClosePopup();
    popupResetAreaData->ClosePopup();
    resetButtonImage->SetSprite((resetDataUIActive ? closeButtonSprite : resetButtonSprite).Get());
}

bool ResetDataController::IsPopupActive() const
{
    return popupResetAllData->GetObject().IsActive() || popupResetAreaData->GetObject().IsActive();
}

bool ResetDataController::OpenConfirmationPopup(engine::Delegate<> action, engine::Sprite* place)
{
    // A popup already on screen keeps its action: the new one is refused, not queued.
    if (IsPopupActive())
        return false;
    popupResetAreaData->ShowPlace(place);
    popupResetAreaData->ActivatePopup(std::move(action));
    return true;
}

void ResetDataController::OpenConfirmationPopupForAll()
{
    // An open area popup gives way to this one. After that, IsPopupActive can be true just for the
    // reset-all popup, which a second tap leaves as it is.
    popupResetAreaData->ClosePopup();
    if (!IsPopupActive())
        popupResetAllData->ActivatePopup({this, &ResetDataController::StartDeleteAllData});
}

void ResetDataController::StartDeleteAllData()
{
    LoadingScreenController::Instance()->FadeInScreen(
        std::string(engine::NameOf(SceneNames::MainMap)), [this] { DeleteAllData(); }, CUSTOM_FADE_IN_DURATION);
}

void ResetDataController::DeleteAllData()
{
    AreaReset::DeleteAllData();
    // Reached from reset mode, so this toggle switches it off.
    ToggleResetDataUI();
    AreaReset::Report("all_areas");
    LoadingScreenController::Instance()->FadeOutScreen({}, CUSTOM_FADE_OUT_DURATION);
}

// Partial resets

void ResetDataController::ResetStaticContainerData(const std::string& sceneName, SavableStaticContainer& container)
{
    const SaveWithNext waiting;
    // The delete comes first, or it would remove the shipped data just copied.
    DataManager::DeleteDataFile<SavableStaticContainerData>(container.InstanceID(), sceneName);
    DefaultItemsLoader::TryCopyStaticContainerData(sceneName, container.InstanceID());
}

bool ResetDataController::SavaAvatarToScene(const std::string& avatarID, const std::string& sceneName)
{
    // A copy: the change reaches the shared cache through SaveSceneInfoData, and the early returns
    // leave the cache alone.
    AvatarsSceneData places = AvatarsSceneDataManager::LoadData();
    // With no places recorded, nothing is written and the result is true.
    if (places.avatarSceneInfo.empty())
        return true;
    AvatarSceneInfo* place = places.Find(avatarID);
    if (!place)
        return engine::LogInfo("Avatar with ID {} not found in the scene", avatarID), false;
    if (place->sceneName == sceneName)
        return engine::LogInfo("Avatar with ID {} already in {}.", avatarID, sceneName), false;
    const SaveWithNext waiting;
    place->sceneName = sceneName;
    AvatarsSceneDataManager::SaveSceneInfoData(places);
    return true;
}

bool ResetDataController::SaveAvatarToAvatarSelection(const std::string& avatarID)
{
    return SavaAvatarToScene(avatarID, AvatarsSceneData::SLOTS_CONTAINER);
}

} // namespace VidorudIvode
