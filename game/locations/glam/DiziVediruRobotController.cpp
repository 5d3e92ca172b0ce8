/*
 * Runs the robot as a state machine whose main clips share one skeleton track. Changes at the
 * chair and the hands, button clicks and finished clips lead to SetRobotState, which tidies up
 * after the old state and starts the steps of the new one. Created connects the events and Started
 * enters Idle, but arrivals get no reaction until OnItemsLoaded has set isRoomRestored. The busy
 * flag isAnimationPlaying guards longer sequences: PlayBlocking sets it, and the end of the clip
 * clears it, enters the next state and then answers a waiting hand. TrySeat and OnAvatarRemoved
 * are a pair that takes and releases the client.
 */
#include "game/locations/glam/DiziVediruRobotController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/names/AudioClipName.h"
#include "game/devtools/cheats/StylingCheats.h"
#include "game/items/ItemDraggable.h"
#include "game/locations/glam/GlamRobotDisplayController.h"
#include "game/locations/glam/GlamRobotHand.h"
#include "game/locations/glam/GlamRobotItems.h"
#include "game/locations/glam/PlacementRobotHand.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

namespace {

constexpr std::string_view CLICK_LEFT_ANIMATION = "01_click_left";
constexpr std::string_view CLICK_RIGHT_ANIMATION = "01_click_right";
constexpr float CARD_PLACEMENT_Y_OFFSET = -3;
// A track of its own, so a button press plays along with the body clip on track 0 instead of
// replacing it.
constexpr int kButtonTrack = 1;

} // namespace

void DiziVediruRobotController::Fields(engine::FieldVisitor& f)
{
    f("chairPlacement", chairPlacement);
    f("skeletonAnimation", skeletonAnimation);
    f("glamRobotType", glamRobotType);
    f("glamRobotDisplayController", glamRobotDisplayController);
    f("leftHand", leftHand);
    f("rightHand", rightHand);
    f("cardPlacement", cardPlacement);
    f("leftHandSortingGroup", leftHandSortingGroup);
    f("rightHandSortingGroup", rightHandSortingGroup);
    f.Shown("currentGlamRobotState", currentGlamRobotState);
    f.Shown("isAnimationPlaying", isAnimationPlaying);
    f.Shown("isTired", isTired);
}

void DiziVediruRobotController::Created()
{
    // Comes before the handlers are connected, since they use the display.
    glamRobotDisplayController->Initialize();
    chairPlacement->GetItemsContainer()->OnItemPlaced.Add(this, &DiziVediruRobotController::OnAvatarPlaced);
    chairPlacement->GetItemsContainer()->OnItemRemoved.Add(this, &DiziVediruRobotController::OnAvatarRemoved);
    leftHand->OnItemChanged.Add(this, &DiziVediruRobotController::OnHandItemChanged);
    rightHand->OnItemChanged.Add(this, &DiziVediruRobotController::OnHandItemChanged);
}

void DiziVediruRobotController::Started()
{
    // Needed once here: SetRobotState shows the face only when it leaves Interfacing, and the
    // robot starts in None.
    ShowFace(true);
    SetRobotState(GlamRobotState::Idle);
    // Closed for good in this class; InsertCard puts cards in from code.
    cardPlacement->BlockInteraction = true;
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &DiziVediruRobotController::OnItemsLoaded);
}

/// Takes over what the last visit has left, without a sound. A card that was being read is given back.
void DiziVediruRobotController::OnItemsLoaded()
{
    isRoomRestored = true;
    // Seats a restored client without the statistics and the switch to Interfacing that
    // OnAvatarPlaced adds, so the robot stays idle.
    for (const engine::Ref<ItemBase>& item : chairPlacement->GetItemsContainer()->GetItems())
        TrySeat(*item);
    for (GlamRobotHand* hand : {leftHand.Get(), rightHand.Get()})
        if (const ItemBase* item = hand->GetCurrentItem(); item && item->HasActionOfType<ActionGlamRobotCardProvide>())
            hand->RemoveCurrentItem(0);
    // Loops over a copy, because moving a card out changes the container. The target is 3 units
    // below the robot: with the robot at (10, 2), it is (10, -1).
    for (const engine::Ref<ItemBase>& item : cardPlacement->GetItemsContainer()->GetItemsCopy())
        if (auto* card = item->As<ItemDraggable>())
            card->FindPlacementAtTargetPos(card->GetTransform().Position().XY(),
                                           GetTransform().Position().XY() + engine::Vec2(0, CARD_PLACEMENT_Y_OFFSET));
}

// States

void DiziVediruRobotController::SetRobotState(GlamRobotState state)
{
    // Before any new clip starts, since the cancelling fades out track 0.
    CancelTiredSequence();
    if (currentGlamRobotState == GlamRobotState::Interfacing)
        ShowFace(true);
    // Set before the steps run, because they can change the state themselves: StartWorking goes
    // back to Idle without a client, and a later assignment would overwrite that.
    currentGlamRobotState = state;
    if (!isAnimationPlaying) // a running sequence has set its own
        SetHandSortingOrder({});

    switch (state) {
    case GlamRobotState::Idle:
        glamRobotDisplayController->DisableScreen();
        return PlayIdleAnimations();
    case GlamRobotState::Interfacing:
        // Keeps the body moving and frees the chair. The variations stay away, as VaryIdle plays
        // them in Idle only.
        PlayIdleAnimations();
        ShowFace(false);
        return glamRobotDisplayController->EnableScreen(sittingAvatar.Get());
    case GlamRobotState::Working:
        glamRobotDisplayController->DisableScreen();
        return StartWorking();
    // Learn drives this state with its own clip and events, so there is nothing to start here.
    case GlamRobotState::Learning:
    case GlamRobotState::None:
        return;
    }
}

void DiziVediruRobotController::HandleButtonClick(bool directionLeft)
{
    // The first click only opens the screen and does not turn the page. While the robot is busy it
    // does nothing.
    if (currentGlamRobotState != GlamRobotState::Interfacing) {
        if (!isAnimationPlaying)
            SetRobotState(GlamRobotState::Interfacing);
        return;
    }
    skeletonAnimation->GetTracks().Play(kButtonTrack, directionLeft ? CLICK_LEFT_ANIMATION : CLICK_RIGHT_ANIMATION);
    if (directionLeft)
        glamRobotDisplayController->PreviousEntry();
    else
        glamRobotDisplayController->NextEntry();
}

void DiziVediruRobotController::UpdateScreenColors()
{
    if (glamRobotDisplayController->ScreenEnabled())
        glamRobotDisplayController->UpdateColors();
    else
        SetRobotState(GlamRobotState::Idle);
}

// The chair

bool DiziVediruRobotController::TrySeat(ItemBase& item)
{
    auto* avatar = item.Get<SavableAvatar>();
    // Children and plain items may lie on the chair but do not become clients. The caller sees
    // false, and sittingAvatar is left as it was.
    if (!avatar || avatar->GetAvatarAgeCategory() != AvatarAgeCategory::Adult)
        return false;
    sittingAvatar = avatar;
    // Recorded before the robot changes anything, so the look on arrival stays available until the
    // client leaves.
    originalHairstyleData = glamRobotDisplayController->GetWornHairstyle(*avatar);
    const auto update = [this](Category) { UpdateScreenColors(); };
    avatar->GetAttachmentsHandler()->OnItemChanged.Add(this, update);
    avatar->GetAttachmentsHandler()->OnItemColorChanged.Add(this, update);
    return true;
}

void DiziVediruRobotController::OnAvatarPlaced(ItemBase& item)
{
    using namespace RuvuDiverAnalytics;
    // Items restored earlier are skipped here, as OnItemsLoaded seats them itself.
    if (!isRoomRestored || !TrySeat(item))
        return;
    ReportRepeatedUse(glamRobotType == GlamRobotType::Barber ? Stats::PLACED_CHARACTER_TO_BEARD_ROBOT_CHAIR
                                                             : Stats::PLACED_CHARACTER_TO_HAIR_ROBOT_CHAIR);
    // A click can open the screen with nobody seated. It is then just refreshed for the newcomer
    // instead of being entered again.
    if (currentGlamRobotState == GlamRobotState::Interfacing)
        UpdateScreenColors();
    else
        SetRobotState(GlamRobotState::Interfacing);
}

void DiziVediruRobotController::OnAvatarRemoved(ItemBase&)
{
    // Also covers the removal of something that TrySeat had turned down.
    if (!sittingAvatar)
        return;
    // Without this, later changes to the outfit of a client who has left would still drive this
    // robot.
    if (AttachmentsHandler* outfit = sittingAvatar->GetAttachmentsHandler()) {
        outfit->OnItemChanged.RemoveAll(this);
        outfit->OnItemColorChanged.RemoveAll(this);
    }
    sittingAvatar = nullptr;
    originalHairstyleData.clear();
    SetRobotState(GlamRobotState::Idle);
}

// Looks, clips and sounds

void DiziVediruRobotController::ShowFace(bool shown)
{
    const std::string body = glamRobotType == GlamRobotType::Barber ? "robot_barber" : "robot_glam";
    // A fresh skin is built on each call. A barber with its face shown merges "robot_barber" and
    // "robot_barber_face"; without the face it gets the first alone. A name that the skeleton data
    // lacks is passed over.
    auto skin = std::make_shared<engine::Skin>(shown ? "combinedSkin" : "bodyOnly");
    const auto add = [&](const std::string& name) {
        if (const auto part = skeletonAnimation->Data()->FindSkin(name))
            skin->Merge(*part);
    };
    add(body);
    if (shown)
        add(body + "_face");
    skeletonAnimation->SetSkin(std::move(skin));
}

void DiziVediruRobotController::PlaySound(Sound sound) const
{
    if (!*CheatDisableGlamRobotSounds::IsGlamRobotSoundsDisabled)
        SoundSystem::PlayAt(sound, *this);
}

DiziVediruRobotController::Clip DiziVediruRobotController::Play(std::string_view clip, bool loop)
{
    // One shared track means that a new clip replaces the running one, which is why sequences that
    // must finish set the busy flag.
    return skeletonAnimation->GetTracks().Play(0, clip, loop);
}

void DiziVediruRobotController::SetBusy(bool busy)
{
    isAnimationPlaying = busy;
    // The hands are closed along with the flag, but not the chair: Learn and StartWorking block
    // that themselves.
    leftHand->HandPlacement()->BlockInteraction = busy;
    rightHand->HandPlacement()->BlockInteraction = busy;
}

/// Afterwards the robot enters `nextState`, or again the state that it is in by then.
DiziVediruRobotController::Clip DiziVediruRobotController::PlayBlocking(std::string_view clip,
                                                                        std::optional<GlamRobotState> nextState)
{
    SetBusy(true);
    Clip entry = Play(clip);
    entry->OnCompleted.Add(this, [this, nextState](engine::TrackEntry&) {
        // The order matters. While busy, the state change would start no idle clip; and the
        // waiting hand comes last, so that the idle loop does not replace its clip.
        SetBusy(false);
        // Read when the clip ends. If an adult sits down during a nod, the state is Interfacing by
        // then, and entering it again starts the idle loop that was held back.
        SetRobotState(nextState.value_or(currentGlamRobotState));
        ReactToNextItem();
    });
    // Handed back so that callers can add their own event and completion handlers.
    return entry;
}

} // namespace VidorudIvode
