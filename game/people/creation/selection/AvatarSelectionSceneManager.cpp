/*
 * Fills the avatar selection scene with a fixed row of slots, centred on x = 0, and loads the
 * roster's avatars into the first of them. The remaining slots stay as offers to make a new
 * avatar. It also sets the limits of the camera scroll and the target of the back button.
 */
#include "game/people/creation/selection/AvatarSelectionSceneManager.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/ui/Control.h"
#include "game/core/names/SceneNames.h"
#include "game/people/AvatarRoster.h"
#include "game/people/creation/selection/AvatarSelectionSlot.h"
#include "game/people/creation/selection/HorizontalCameraScroll.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/SceneNavigationHistory.h"
#include "game/scenes/ScenesManagement.h"

namespace VidorudIvode {

namespace {

constexpr float kSlotSpacing = 7;
constexpr float kSlotY = -4;

SceneNames BackTarget()
{
    // Searches from the end of the history, passing over scenes that are neither the main map nor
    // an area. The result is fixed when the button is hooked up.
    const auto& history = SceneNavigationHistory::SceneHistoryQueue();
    const auto last = std::find_if(history.rbegin(), history.rend(), [](SceneNames scene) {
        return scene == SceneNames::MainMap || SceneNamesExtensions::IsAreaScene(scene);
    });
    return last == history.rend() ? SceneNames::MainMap : *last;
}

} // namespace

void AvatarSelectionSceneManager::Fields(engine::FieldVisitor& f)
{
    f("avatarSelectionSlotPrefab", avatarSelectionSlotPrefab);
    f("horizontalCameraScroll", horizontalCameraScroll);
    f("btnBack", btnBack);
}

void AvatarSelectionSceneManager::Created()
{
    btnBack->OnClick.Add(this, [target = BackTarget()] { ScenesManagement::Instance()->LoadScene(target); });
}

void AvatarSelectionSceneManager::Started()
{
    const int count = AvatarRoster::Count();
    for (int i = 0; i < MaxAvatarSlotsCount; ++i) {
        AvatarSelectionSlot& slot = engine::Copy(*avatarSelectionSlotPrefab, &GetObject());
        // Whole-number division gives 33 / 2 = 16, so slot 0 stands at x = -112, slot 16 at 0 and
        // slot 32 at 112.
        slot.GetTransform().SetPosition({kSlotSpacing * static_cast<float>(i - MaxAvatarSlotsCount / 2), kSlotY, 0});
        if (i < count) {
            slot.SetCurrentAvatarID(AvatarRoster::IdOf(i));
            slot.LoadAvatar();
        }
    }
    // (16.5 - 1) * 7 = 108.5, which stops the camera 3.5 short of the outermost slots' centres. It
    // starts at the left end, where the filled slots are.
    constexpr float reach = (MaxAvatarSlotsCount * 0.5f - 1) * kSlotSpacing;
    horizontalCameraScroll->SetBounds(-reach, reach);
    horizontalCameraScroll->MoveTo(-reach);
}

} // namespace VidorudIvode
