/*
 * Runs the bar's row from records to placed avatars. Opening a page returns the old avatars to the
 * pool, loads records until the page is full or none are left, and centres the result. When an
 * avatar leaves, the next record fills the last place and the others slide over. A running slide
 * is listed in activeTweens, and StopSlide is where it ends, whether finished or interrupted.
 * Data() is null until Init has run after loading; until then the counts are 0 and PreSave does
 * nothing.
 */
#include "game/people/bar/AvatarSelectionManager.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/core/log/Log.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/StringExtensions.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/AvatarLoadingController.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionPlacement.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/AvatarsContainer.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/bar/PagesController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <string>

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float MOVE_TO_SIDE_DURATION = 0.3f;
constexpr float kFeetBelowCenter = 1.8f;

// Rounds up, so a partly filled page counts. With 5 per page, 6 avatars give (6 + 4) / 5 = 2
// pages, and 0 avatars give 0.
int PagesFor(int avatars)
{
    return (avatars + PagesController::AvatarsPerPage() - 1) / PagesController::AvatarsPerPage();
}

// Avatars of other ages are passed over, so they slide without a clip.
void PlayOnIdleTrack(const SavableAvatar& avatar, const std::string& clip)
{
    if (avatar.GetAvatarAgeCategory() == AvatarAgeCategory::Adult)
        avatar.GetAnimationController()->TrySetAnimation(TrackName::Idle, clip, true, false);
}

} // namespace

// Defined here, where AvatarsDataController is a complete type, as the unique_ptr member needs for
// its destruction.
AvatarSelectionManager::AvatarSelectionManager() = default;
AvatarSelectionManager::~AvatarSelectionManager() = default;

void AvatarSelectionManager::Fields(engine::FieldVisitor& f)
{
    f("pagesController", pagesController);
    f("avatarPoolController", avatarPoolController);
    f("avatarsContainer", avatarsContainer);
    f("particlesController", particlesController);
    f("animationMoveLeft", animationMoveLeft);
    f("animationMoveRight", animationMoveRight);
    f("animationMoveLeftNew", animationMoveLeftNew);
    f("animationMoveRightNew", animationMoveRightNew);
    f("idleFull", idleFull);
    f.Getter("CreatedAvatarsCount", this, &AvatarSelectionManager::CreatedAvatarsCount);
    f.Getter("NPCAvatarsCount", this, &AvatarSelectionManager::NPCAvatarsCount);
}

void AvatarSelectionManager::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &AvatarSelectionManager::Init);
}

/// When an avatar leaves the row, the lists hear of it first, then the page is refilled, then the row slides.
void AvatarSelectionManager::Init()
{
    ItemsContainer& row = avatarsContainer->GetItemsContainer();
    avatarsDataController = std::make_unique<AvatarsDataController>(*avatarPoolController, row);
    row.OnItemRemoved.Add(this, &AvatarSelectionManager::OnAvatarRemoved);
    pagesController->OnPageOpened.Add(this, &AvatarSelectionManager::OnPageOpened);
    avatarPoolController->Init();
    // Comes after the OnPageOpened subscription and the pool's Init, because handling an opened
    // page relies on both.
    pagesController->Init(*avatarsDataController);
    AvatarSelectionSpawner::Instance()->GetSelectionBarController().TryShowEditedAvatar();
}

int AvatarSelectionManager::CreatedAvatarsCount() const { return Data() ? Data()->CreatedAvatarsCount() : 0; }
int AvatarSelectionManager::NPCAvatarsCount() const { return Data() ? Data()->NpcCount() : 0; }
int AvatarSelectionManager::CreatedAvatarsPagesCount() const { return PagesFor(CreatedAvatarsCount()); }
int AvatarSelectionManager::NPCAvatarsPagesCount() const { return PagesFor(NPCAvatarsCount()); }

void AvatarSelectionManager::SetWidth(float width)
{
    avatarsContainer->SetCollidersWidth(width);
    pagesController->InitButtonsPositions(avatarsContainer->GetRect());
}

// Pages

void AvatarSelectionManager::OnPageOpened(bool playerCreatedAvatars, int categoryPageIndex, int)
{
    avatarPoolController->ReturnAvatarsToPool();
    playerAvatarsPageOpened = playerCreatedAvatars;
    avatarsDataController->OnPageOpened(categoryPageIndex);
    int loaded = 0;
    while (loaded < PagesController::AvatarsPerPage() && LoadNextAvatar(loaded))
        ++loaded;
    // LoadNextAvatar places avatars as if the page were full; this centres them by the number
    // really loaded. With 5 places and 2 avatars, the first moves from 2 widths left of the centre
    // to half a width.
    avatarPoolController->AlignAvatarsPositions(false);

    particlesController->ResetParticles();
    // Needs the final positions, so it follows the alignment.
    for (const engine::Ref<SavableAvatar>& avatar : avatarPoolController->UsedAvatars())
        particlesController->PlayParticleEffect(avatar->GetTransform().Position());
}

bool AvatarSelectionManager::LoadNextAvatar(int index)
{
    const std::optional<SavableItemData> record = avatarsDataController->GetNextAvatarData();
    if (!record)
        return false;
    // The total is a full page because the final number is not known yet; a later alignment
    // corrects the place.
    SetAvatarPosition(index, AvatarLoadingController(*avatarPoolController).LoadAvatar(*record),
                      PagesController::AvatarsPerPage(), false);
    return true;
}

void AvatarSelectionManager::OnAvatarRemoved(ItemBase& item)
{
    const auto* avatar = item.Get<SavableAvatar>();
    if (!avatar)
        return engine::LogError("Avatar is null or not a SavableAvatar.");
    // Without this the tween would go on moving an avatar that has left the row.
    StopSlide(*avatar);
    // The newcomer starts at the rightmost place of a full page. If no record is left, nothing is
    // loaded and the row just closes up.
    LoadNextAvatar(PagesController::AvatarsPerPage() - 1);
}

void AvatarSelectionManager::TryOpenCorrectAvatarsPage(const std::string& avatarID)
{
    const bool isPlayerCreated = StringExtensions::IsPlayerCreatedCharacter(avatarID);
    if (isPlayerCreated == playerAvatarsPageOpened)
        return;
    const int count = isPlayerCreated ? CreatedAvatarsCount() : NPCAvatarsCount();
    // Whole division gives the page after the full ones. With 5 per page, 7 avatars give index 1,
    // which has room, and 10 give index 2, one past the two full pages.
    pagesController->OpenPageByIndex(count / PagesController::AvatarsPerPage(), isPlayerCreated);
}

// Places in the row

Vec2 AvatarSelectionManager::GetCenteredAvatarPosition(int index, int totalCount) const
{
    // Keeps the count between 1 and a full page, so an empty or too large total still gives a
    // usable centre.
    const int count = std::clamp(totalCount, 1, PagesController::AvatarsPerPage());
    // Places are spread evenly around 0. For 3 avatars they are -1, 0 and 1, so x offsets of -4.4,
    // 0 and 4.4; for 4 they start at -1.5, or -6.6.
    const float fromCenter = static_cast<float>(index) - static_cast<float>(count - 1) / 2;
    return avatarsContainer->GetRect().Center() + Vec2{fromCenter * DEFAULT_AVATAR_WIDTH, -kFeetBelowCenter};
}

void AvatarSelectionManager::SetAvatarPosition(int index, SavableAvatar& avatar, int totalCount, bool animated)
{
    engine::Transform& transform = avatar.GetTransform();
    transform.SetLocalScale(AVATAR_SCALE_IN_CONTAINER);
    // Local, because the room may scroll meanwhile.
    const engine::Transform& row = avatarsContainer->GetItemsContainer().GetItemsParent()->GetTransform();
    const engine::Vec3 place{row.ToLocal(GetCenteredAvatarPosition(index, totalCount)).XY(),
                             transform.LocalPosition().z};
    // An earlier slide must end before a new one starts: two tweens would pull at the same avatar,
    // and StopSlide finds only one entry for it.
    StopSlide(avatar);
    // An avatar already in its place gets no tween and no walking clip.
    if (animated && place != transform.LocalPosition())
        SlideTo(avatar, place);
    else
        transform.SetLocalPosition(place);
    avatar.Get<ItemDraggable>()->UpdateLastValidPosition();
}

void AvatarSelectionManager::SlideTo(SavableAvatar& avatar, engine::Vec3 localPlace)
{
    const bool goesLeft = localPlace.x < avatar.GetTransform().LocalPosition().x;
    // Chooses between two clips for the same direction with about equal chance.
    if (engine::Random::Fraction() > 0.5)
        PlayOnIdleTrack(avatar, goesLeft ? animationMoveLeft : animationMoveRight);
    else
        PlayOnIdleTrack(avatar, goesLeft ? animationMoveLeftNew : animationMoveRightNew);
    // Completion also goes through StopSlide, which drops the list entry and brings back the idle
    // clip.
    const int tweenId = engine::Tween::MoveLocal(avatar, localPlace, MOVE_TO_SIDE_DURATION)
                            .Ease(engine::Ease::InOutSine)
                            .OnComplete(this, [this, sliding = engine::Ref(&avatar)] { StopSlide(*sliding); });
    activeTweens.push_back({avatar, tweenId});
}

void AvatarSelectionManager::StopSlide(const SavableAvatar& avatar)
{
    // An avatar that isn't sliding is left alone, its idle track included, so callers need not
    // check first.
    const auto slide = std::ranges::find_if(activeTweens, [&](const Slide& one) { return one.avatar == &avatar; });
    if (slide == activeTweens.end())
        return;
    // The avatar stays where the slide was cut off; the caller places it if needed.
    engine::Tween::Cancel(slide->tweenId);
    activeTweens.erase(slide);
    PlayOnIdleTrack(avatar, idleFull);
}

// Records

void AvatarSelectionManager::TryAddToddlerData(ItemBase& toddler)
{
    const ItemsContainer* container = toddler.GetParentContainer();
    if (!container)
        return engine::LogError("Toddler's current container is null.");
    // The carrier is the avatar whose own container holds the toddler.
    auto* carrier = container->SelfItem()->Get<SavableAvatar>();
    if (!carrier) // the placement lists it
        return Log::Message("Toddler added directly to avatar selection👌");
    if (Data())
        Data()->UpdateContainerData(*carrier);
    // Affects only the log; the carrier's data has been updated above for both kinds of avatar.
    if (StringExtensions::IsPlayerCreatedCharacter(carrier->InstanceID()))
        Log::Message("Toddler added to player created avatar, not adding to avatar selection👌");
}

void AvatarSelectionManager::TryRemoveToddlerDataFromAvatarSelection(ItemBase& toddler)
{
    if (Data())
        Data()->TryRemoveAvatarData(toddler);
}

void AvatarSelectionManager::PreSave()
{
    if (!Data())
        return;
    // Landing comes first, because an avatar that lands after the update would be missing from it.
    avatarPoolController->Placement().LandNow();
    Data()->UpdateShownAvatars();
}

} // namespace VidorudIvode
