/*
 * Opens and closes the avatar bar by moving the bar's object and the camera together, and plays
 * the suitcase's clips along with them. Init measures the positions that the movements rely on, so
 * it has to run before the bar first opens. ShowBar and HideBar switch the flags, start the tweens
 * and raise the state event at once; the callbacks of the tweens and clips do what must wait, such
 * as making the row touchable or showing the suitcase's contents. What the static methods report
 * lives in a per-run state outside the component.
 */
#include "game/people/bar/SelectionBarController.h"

#include "engine/core/PerRun.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/skeleton/Tracks.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/SceneNames.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/AvatarsContainer.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

using engine::Tween;
using SoundSystem::AudioClipName;

namespace VidorudIvode {

namespace {

constexpr float WALL_HEIGHT_PERCENTAGE = 0.28f; // of the view
constexpr float SHOW_BAR_ANIMATION_DURATION = 0.5f;
constexpr float HIDE_BAR_DURATION = 0.233f;
constexpr float ITEM_CONTAINER_Y_OFFSET = 2.38f;
constexpr engine::Vec2 SUITCASE_SIZE{10.5f, 6.8f};
constexpr std::string_view TRACK_EVENT_OPEN = "open";
constexpr std::string_view TRACK_EVENT_CLOSE = "close";
constexpr float kSuitcaseMargin = 0.5f;
constexpr float kBarZ = -4;

// Kept apart from the component so that the static methods can answer in a room that has no bar.
struct State {
    // Stays true until the camera is back at its height, whereas isOpen drops as soon as the
    // closing starts.
    bool isAvatarSelectionActive = false;
    float itemsContainerHeight = 0;
    engine::Event<bool> onStateChanged;
    engine::Ref<engine::Button> button;
};
engine::PerRun<State> state;

AvatarSelectionSpawner& Spawner() { return *AvatarSelectionSpawner::Instance(); }

void TrackEnterTimes()
{
    using namespace RuvuDiverAnalytics;
    RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::CHARACTER_SELECTION,
                                         SubCategories::OPEN_TIMES, "opened_character_selection"},
                                        Intervals::INTERVAL_5, Limits::LIMIT_25);
}

} // namespace

bool SelectionBarController::IsAvatarSelectionActive() { return state->isAvatarSelectionActive; }
float SelectionBarController::ItemsContainerHeight() { return state->itemsContainerHeight; }

engine::Rect SelectionBarController::ButtonInCorner()
{
    const auto* place = state->button ? state->button->Get<engine::UiRect>() : nullptr;
    if (!place)
        return engine::Rect::Empty();
    const std::array<engine::Vec3, 4> corners = place->WorldCorners();
    // Moves the origin to the bottom right, so x comes out negative: a corner at 1900 on a screen
    // 2000 wide becomes -100.
    const engine::Vec2 corner{engine::Screen::Size().x, 0};
    return {corners[0].XY() - corner, corners[2].XY() - corner};
}

engine::Event<bool>& SelectionBarController::OnSelectionBarStateChanged() { return state->onStateChanged; }

void SelectionBarController::Fields(engine::FieldVisitor& f)
{
    f("barSpriteRenderer", barSpriteRenderer);
    f("barCollider2D", barCollider2D);
    f("groundExtentSpriteRenderer", groundExtentSpriteRenderer);
    f("itemsContainer", itemsContainer);
    f("skeletonAnimation", skeletonAnimation);
    f("btnOpenBar", btnOpenBar);
    f("openBarImage", openBarImage);
    f("closeBarImage", closeBarImage);
    f("closeBarHint", closeBarHint);
    f("btnOpenAvatarCustomization", btnOpenAvatarCustomization);
    f("mainCamera", mainCamera);
    f("closeIdle", closeIdle);
    f("openIdle", openIdle);
    f("open", open);
    f("close", close);
}

// The event outlives the component, so the listeners of an earlier room are dropped here. A
// listener added before this runs is dropped with them.
void SelectionBarController::Created() { state->onStateChanged.Clear(); }

void SelectionBarController::Started() { Init(); }

// If the room goes away while the bar is open, the callback that ends the closing may not come,
// and the flag would stay true in the next room.
void SelectionBarController::Destroyed() { state->isAvatarSelectionActive = false; }

void SelectionBarController::Init()
{
    // Started and TryShowEditedAvatar both call this, in either order. A second run could take a
    // lowered camera for the default height and would subscribe to the button twice.
    if (std::exchange(isInitialized, true))
        return;
    cameraDefaultY = mainCamera->GetTransform().LocalPosition().y;
    // Twice Size() stands for the height of the view, so the camera sinks by as much as the bar is
    // high: at a size of 5 that is 0.28 * 2 * 5 = 2.8.
    barShownCameraPositionY = cameraDefaultY - WALL_HEIGHT_PERCENTAGE * 2 * mainCamera->Size();
    ResizeTiledSprite();
    state->button = btnOpenBar;
    btnOpenBar->OnClick.Add(this, &SelectionBarController::ToggleSelectionBar);
    if (ScenesManagement* scenes = ScenesManagement::Instance())
        scenes->OnSceneChange.Add(this, [this](SceneNames, SceneNames) { ToggleSelectionOff(); });
}

engine::Object& SelectionBarController::Bar() const { return barSpriteRenderer->GetObject(); }

void SelectionBarController::ResizeTiledSprite()
{
    const engine::Vec2 view = mainCamera->View().Size();
    const engine::Vec2 size{view.x, WALL_HEIGHT_PERCENTAGE * view.y};
    barSpriteRenderer->SetSize(size);
    barCollider2D->SetSize(size);
    groundExtentSpriteRenderer->SetSize({size.x, groundExtentSpriteRenderer->Size().y});

    const float areaWidth = ITEMS_CONTAINER_WIDTH_PERCENTAGE * view.x;
    // The suitcase fills the width of its area unless that would make it larger than the avatars'
    // scale allows. In a view 20 wide the area is 5.4, which gives at most 5.4 / 10.5, about 0.51.
    const float scale = std::min(areaWidth / SUITCASE_SIZE.x, AvatarSelectionManager::AVATAR_SCALE_IN_CONTAINER_FLOAT);
    state->itemsContainerHeight = SUITCASE_SIZE.y * scale;
    skeletonAnimation->GetTransform().SetLocalScale({scale, scale, scale});
    // Leaves kSuitcaseMargin between the view's left edge and the area. In a view 20 wide the
    // area's centre is at (5.4 - 20) / 2 + 0.5 = -6.8, and its left edge at -9.5.
    itemsContainer->GetTransform().SetLocalPosition(
        {(areaWidth - view.x) / 2 + kSuitcaseMargin, ITEM_CONTAINER_Y_OFFSET, 0});

    // Shown, the bar rests on the lower edge of the view; hidden, its top just touches that edge.
    // In a view 10 high the bar is 2.8 high and its centre is at -3.6 or -6.4.
    barShownPosition = {0, (size.y - view.y) / 2, kBarZ};
    barHiddenPosition = barShownPosition.WithY(barShownPosition.y - size.y);
    // The same far position that OnBarClosed ends at. A bar in use is not moved there, or it would
    // vanish during a resize.
    if (!IsAvatarSelectionActive())
        Bar().GetTransform().SetLocalPosition(barHiddenPosition * 2);
}

// Opening and closing

void SelectionBarController::ToggleSelectionBar()
{
    // The camera's tweens run on this object, so a click during a movement is dropped here instead
    // of starting the opposite one halfway.
    if (Tween::IsAnyOn(GetObject()))
        return;
    // isOpen still holds the state before the click, so the sound matches what is about to happen.
    SoundSystem::PlayEverywhere(isOpen ? AudioClipName::UI_MenuClick : AudioClipName::UI_CharSelectionPopUp);
    if (isOpen)
        return ToggleSelectionOff();
    ShowBar();
    if (auto* panel = InfluencerMode::InfluencerModeController::Instance(); panel && panel->GetObject().IsActive())
        panel->ToggleInfluencerMode(false, true);
}

// Unlike the button's handler this does not wait for a running movement, so a scene change can
// close a bar that is still opening. With the bar already closed, HideBar returns at once.
void SelectionBarController::ToggleSelectionOff()
{
    HideBar();
    btnOpenAvatarCustomization->GetObject().SetActive(false);
}

void SelectionBarController::TryShowEditedAvatar()
{
    const std::string avatarID = AvatarRoster::SelectedID();
    if (avatarID.empty() || AvatarsSceneDataManager::IsAvatarExistInSameScene(avatarID))
        return;
    // With the selection emptied, a later call returns above and the bar does not open again by
    // itself.
    AvatarRoster::Select({});
    // This may come before Started, and the bar cannot move until its positions are known.
    Init();
    ToggleSelectionBar();
}

void SelectionBarController::SetCameraY(float y)
{
    engine::Transform& camera = mainCamera->GetTransform();
    camera.SetLocalPosition(camera.LocalPosition().WithY(y));
}

void SelectionBarController::ShowButtonState(bool isBarOpen)
{
    openBarImage->SetEnabled(!isBarOpen);
    closeBarImage->SetEnabled(isBarOpen);
    SetShown(closeBarHint, isBarOpen);
}

void SelectionBarController::ShowBar()
{
    // Set before anything else is called, so that code asking IsAvatarSelectionActive from here on
    // already gets true.
    isOpen = state->isAvatarSelectionActive = true;
    Tween::CancelAll(Bar()); // it may still be on its way to the far position
    Bar().GetTransform().SetLocalPosition(barHiddenPosition);
    barCollider2D->SetEnabled(true);
    btnOpenAvatarCustomization->GetObject().SetActive(true);
    ShowButtonState(true);
    TrackEnterTimes();
    VideoRecording::VideoRecordingManager::TryPauseRecording();

    // Removes what is left of an earlier closing clip, so that the opening starts from an empty
    // track.
    skeletonAnimation->GetTracks().Clear(0);
    Spawner().ShowUpItemsSelection();
    // The contents stay hidden until the opening clip raises its event.
    Spawner().ShowInsideItems(false);
    PlaySuitcaseOpenAnimation();

    Tween::MoveLocal(Bar(), barShownPosition, SHOW_BAR_ANIMATION_DURATION).Ease(engine::Ease::OutBack);
    // This tween, not the bar's, carries the callback that ends the opening: the row accepts
    // touches only once the camera has arrived.
    Tween::Value(*this, mainCamera->GetTransform().LocalPosition().y, barShownCameraPositionY,
                 SHOW_BAR_ANIMATION_DURATION, [this](float y) { SetCameraY(y); })
        .Ease(engine::Ease::OutBack)
        .OnComplete([this] { OnBarOpened(); });
    state->onStateChanged(true);
}

void SelectionBarController::OnBarOpened() { Spawner().GetAvatarsContainer().EnableInteractions(true); }

void SelectionBarController::HideBar()
{
    // Only the first of several requests acts. Clearing the flag at once also keeps
    // ToggleSuitcaseAnimation from opening the suitcase again on the way down.
    if (!std::exchange(isOpen, false))
        return;
    PlaySuitcaseCloseAnimation();
    Spawner().GetAvatarsContainer().EnableInteractions(false);
    barCollider2D->SetEnabled(false);

    Tween::CancelAll(GetObject()); // it may still be opening
    Tween::CancelAll(Bar());
    Tween::MoveLocal(Bar(), barHiddenPosition, HIDE_BAR_DURATION)
        .OnComplete(this, &SelectionBarController::OnBarClosed);
    // Starts from the camera's present height, which may be anywhere along the way if the opening
    // was cut short. The active flag and the paused recording wait until the camera has arrived.
    Tween::Value(*this, mainCamera->GetTransform().LocalPosition().y, cameraDefaultY, HIDE_BAR_DURATION,
                 [this](float y) { SetCameraY(y); })
        .OnComplete([] {
            state->isAvatarSelectionActive = false;
            VideoRecording::VideoRecordingManager::TryUnPauseRecording();
        });
    state->onStateChanged(false);
}

/// Heads and suitcase rise above the bar, so it goes on down.
void SelectionBarController::OnBarClosed()
{
    Tween::MoveLocal(Bar(), barHiddenPosition * 2, HIDE_BAR_DURATION);
    // Done only now, so the button keeps its closing image until the bar has left its place in the
    // view.
    ShowButtonState(false);
}

// The suitcase

std::string_view SelectionBarController::SuitcaseClip() const
{
    // An empty track, as ShowBar leaves it, counts as a closed suitcase.
    const engine::Tracks::Entry entry = skeletonAnimation->GetTracks().Current(0);
    return entry ? entry->ClipName() : closeIdle;
}

void SelectionBarController::ToggleSuitcaseAnimation()
{
    // Acts only on the two idle clips; while the suitcase is opening or closing neither condition
    // holds. Opening also needs the bar to be open, closing does not.
    if (isOpen && SuitcaseClip() == closeIdle)
        PlaySuitcaseOpenAnimation();
    else if (SuitcaseClip() == openIdle)
        PlaySuitcaseCloseAnimation();
}

void SelectionBarController::PlaySuitcaseOpenAnimation()
{
    engine::Tracks& tracks = skeletonAnimation->GetTracks();
    // The clip itself tells when the contents may appear, so they follow the animation if its
    // timing is changed.
    tracks.Play(0, open)->OnEvent.Add(this, [](engine::TrackEntry&, const std::string& event) {
        if (event == TRACK_EVENT_OPEN)
            Spawner().ShowInsideItems(true);
    });
    // Besides keeping the suitcase alive, the idle clip is the sign by which
    // ToggleSuitcaseAnimation knows that the opening is over.
    tracks.Queue(0, openIdle, true);
    SoundSystem::PlayAt(AudioClipName::SFX_LuggageOpen, *this);
}

void SelectionBarController::PlaySuitcaseCloseAnimation()
{
    // The player may have shut the suitcase before the bar closes; without this check HideBar
    // would play the clip and its sound a second time.
    if (SuitcaseClip() == closeIdle || SuitcaseClip() == close)
        return;
    engine::Tracks& tracks = skeletonAnimation->GetTracks();
    tracks.Play(0, close)->OnEvent.Add(this, [](engine::TrackEntry&, const std::string& event) {
        if (event == TRACK_EVENT_CLOSE)
            Spawner().ShowInsideItems(false);
    });
    tracks.Queue(0, closeIdle, true);
    SoundSystem::PlayAt(AudioClipName::SFX_LuggageClose, *this);
}

} // namespace VidorudIvode
