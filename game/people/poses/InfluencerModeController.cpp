/*
 * Runs the panel's life for one avatar at a time. OpenAnimationSelection binds the avatar and
 * AddListeners subscribes to its animations, hands and outfit; most of those events end in
 * UpdateAvailableCategories, which rebuilds the categories and, while the panel is open, reopens
 * the last one. Closing has two stages: ToggleInfluencerMode hides the buttons, and the head icon
 * follows later or at once, depending on its second argument. When the object goes off,
 * SwitchedOff forgets the avatar, so the next opening binds afresh.
 */
#include "game/people/poses/InfluencerModeController.h"

#include "engine/input/Touches.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiRect.h"
#include "game/home/HomeAreaManager.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/body/AvatarVisibilityController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/poses/AnimationPanel.h"
#include "game/people/poses/CategoriesController.h"
#include "game/people/poses/DataController.h"
#include "game/people/poses/InfluencerModeAvatar.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

using namespace VidorudIvode;
using engine::Ref;
using engine::Tween;
using engine::Vec2;

namespace InfluencerMode {

namespace {

constexpr float kShrinkSeconds = 0.25f;
constexpr float kIconSeconds = 6; // the icon covers a part of the room, so it does not stay

// Serves purely as an owner for subscriptions. Being separate from the controller, it can be
// replaced to drop the avatar's events while the toggle button's handler, added with the
// controller as owner, stays.
struct Binding final : engine::Referable {};

} // namespace

void InfluencerModeController::Fields(engine::FieldVisitor& f)
{
    f("categoriesController", categoriesController);
    f("animationPagesController", animationPagesController);
    f("influencerModeAvatar", influencerModeAvatar);
    f("btnToggle", btnToggle);
    f("influencerModePanelBounds", influencerModePanelBounds);
    f.Getter("IsInfluencerModeActive", this, &InfluencerModeController::IsInfluencerModeActive);
}

void InfluencerModeController::Created()
{
    MonoSingleton::Created();
    influencerModeAvatar->GetObject().SetActive(false);
    HideAtOnce();
    // The button closes the panel but leaves the icon, so a second click can open it again until
    // the icon's time runs out.
    btnToggle->OnClick.Add(this, [this] { ToggleInfluencerMode(!isInfluencerModeActive, false); });
    SetFrames(false);
}

// Clearing the avatar matters for the next tap: OpenAnimationSelection would otherwise take the
// same avatar as still bound and skip its picture and its listeners, which end here with the
// binding.
void InfluencerModeController::SwitchedOff()
{
    Tween::Cancel(hideIconTweenId);
    binding = nullptr;
    currentAvatar = nullptr;
    isInfluencerModeActive = false;
}

engine::Sprite* InfluencerModeController::GetActiveCategorySprite() const { return categorySprite.Get(); }
void InfluencerModeController::SetCategorySprite(engine::Sprite* sprite) { categorySprite = sprite; }

// Opening and closing

void InfluencerModeController::Update()
{
    // This can be reached in several frames before the object is off. The first call makes the
    // toggle button non-interactable, and ToggleInfluencerMode turns the following ones away.
    if (!currentAvatar || !currentAvatar->GetObject().IsActive()) // it left the room, or went into the bar
        return ToggleInfluencerMode(false, true);
    const engine::Touch* press = engine::Touches::PrimaryPress();
    // A press elsewhere while the panel is already closed passes through here too, and starts the
    // icon's six seconds again.
    if (press && !IsOverPanel(press->position) && !IsOverCharacter(press->position))
        ToggleInfluencerMode(false, false);
}

bool InfluencerModeController::IsOverPanel(Vec2 pixel) const
{
    return std::ranges::any_of(influencerModePanelBounds, [pixel](const Ref<engine::UiRect>& rect) {
        return rect->GetObject().IsActive() && rect->ContainsScreenPoint(pixel);
    });
}

// The distance test covers the bound avatar, the collider test whichever avatar is under the
// point. A press on another avatar therefore leaves the panel open, ready to be bound to that one.
bool InfluencerModeController::IsOverCharacter(Vec2 pixel) const
{
    const Vec2 point = engine::Camera::Main()->ScreenToWorld(pixel).XY();
    // With a limit of 4, a point 3 across and 2 up is near enough (about 3.6), and one 3 across
    // and 3 up is not (about 4.2).
    if ((point - currentAvatar->GetTransform().Position().XY()).Length() <= MAX_DISTANCE_FROM_CHARACTER)
        return true;
    std::vector<engine::Collider*> hits;
    engine::Physics::OverlapPoint(hits, point);
    return std::ranges::any_of(hits, [](const engine::Collider* hit) {
        const auto* item = hit->GetInParents<ItemBase>();
        return item && item->IsAvatar() && hit->Get<ClickPointerEvents>();
    });
}

void InfluencerModeController::ToggleInfluencerMode(bool enable, bool disableGameObject)
{
    // These conditions refuse opening alone; closing must still work while avatars are being
    // selected or the home is decorated.
    const bool isRefused = enable && (SelectionBarController::IsAvatarSelectionActive() ||
                                      HomeCustomization::HomeAreaManager::IsDecorating());
    // The button's state doubles as a lock: it is off from the start of a full close until the
    // icon has shrunk, and requests in between are dropped.
    if (isRefused || !btnToggle->IsInteractable())
        return;
    influencerModeAvatar->GetTransform().SetLocalScale({1, 1, 1});
    // Must be set before UpdateAvailableCategories, which reads it to decide whether to open the
    // last category.
    isInfluencerModeActive = enable;
    SetFrames(enable);
    UpdateAvailableCategories();
    animationPagesController->TogglePanel(enable, true);
    categoriesController->TogglePanel(enable, true);
    if (!disableGameObject)
        return HideIconLater();
    btnToggle->SetInteractable(false);
    // The buttons get 0.22 seconds to leave before the icon starts its own 0.25, about 0.47
    // seconds in all. Without a running tween there is nothing to wait for.
    if (animationPagesController->IsTweeningActive())
        Tween::Call(*this, UIPanelBase::ENABLE_ANIMATION_DURATION, [this] { ShrinkIcon(); });
    else
        ShrinkIcon();
}

/// Removes the icon some time after the panel was closed.
void InfluencerModeController::HideIconLater()
{
    // Cancelling first keeps a single timer. When the panel is open, this is all that happens, so
    // the icon stays.
    Tween::Cancel(hideIconTweenId);
    if (!isInfluencerModeActive)
        hideIconTweenId = Tween::Call(*this, kIconSeconds, [this] { ToggleInfluencerMode(false, true); });
}

void InfluencerModeController::ShrinkIcon()
{
    Tween::Scale(*influencerModeAvatar, {}, kShrinkSeconds).Ease(engine::Ease::OutExpo).OnComplete(this, [this] {
        GetObject().SetActive(false);
        // Releases the lock set by ToggleInfluencerMode; without this the panel could not be
        // opened again.
        btnToggle->SetInteractable(true);
    });
}

// Leaves isInfluencerModeActive alone, so it suits callers for whom that is already false.
void InfluencerModeController::HideAtOnce()
{
    categoriesController->TogglePanel(false, false);
    animationPagesController->TogglePanel(false, false);
}

void InfluencerModeController::OpenAnimationSelection(SavableAvatar& avatar, bool allowEnableSameAvatar)
{
    if (SelectionBarController::IsAvatarSelectionActive())
        return;
    GetObject().SetActive(true);
    // The avatar is already bound, so its picture and listeners are kept. A tap opens a closed
    // panel, a drag just renews the icon's time.
    if (currentAvatar == &avatar) {
        if (allowEnableSameAvatar && !isInfluencerModeActive)
            ToggleInfluencerMode(true, false);
        return HideIconLater();
    }
    influencerModeAvatar->GetTransform().SetLocalScale({1, 1, 1}); // first: its button notes its size when switched on
    influencerModeAvatar->InitAvatar(avatar);
    // Precedes the calls below, since UpdateAvailableCategories does nothing without an avatar.
    currentAvatar = avatar;
    AddListeners(avatar);
    // An open panel moves on to the new avatar even after a drag; a closed one then shows just the
    // icon.
    if (allowEnableSameAvatar || isInfluencerModeActive) {
        ToggleInfluencerMode(true, false);
    } else {
        UpdateAvailableCategories();
        HideAtOnce();
        HideIconLater();
    }
}

// Keeping up to date

CategoryType InfluencerModeController::LastOpenedCategory() const
{
    // Needs a bound avatar. One with nothing stored yet gets Emote.
    return DataController::Instance()->GetLastOpenedCategory(currentAvatar->InstanceID());
}

void InfluencerModeController::UpdateAvailableCategories(bool onHandSwitch)
{
    if (!currentAvatar)
        return;
    // Done for a closed panel as well; what follows is for an open one.
    categoriesController->Init(*currentAvatar);
    if (!isInfluencerModeActive || SelectionBarController::IsAvatarSelectionActive())
        return;
    categoriesController->OpenCategory(LastOpenedCategory(), onHandSwitch);
    animationPagesController->UpdateSelectedAnimations();
}

void InfluencerModeController::ForceUpdateAvailableCategories(bool onHandSwitch)
{
    UpdateAvailableCategories(onHandSwitch);
    // Runs even when the panel is closed, where the update above stops early.
    categoriesController->ToggleSelectedCategories();
}

void InfluencerModeController::AddListeners(SavableAvatar& avatar)
{
    // Replacing the old binding ends the previous avatar's subscriptions before the new ones are
    // added.
    binding = std::make_unique<Binding>();
    engine::Referable* owner = binding.get();
    // Takes its argument generically and ignores it, so that one handler fits events of different
    // types.
    const auto update = [this](auto&) { UpdateAvailableCategories(); };

    AnimationController& animations = *avatar.GetAnimationController();
    animations.OnAnimationRemove.Add(owner, [this](AnimationData&) { ForceUpdateAvailableCategories(false); });
    animations.OnAnimationStart.Subscribe(
        {owner, [this](AnimationData&, engine::TrackEntry&, bool) { OnAnimationStart(); }}, 0);

    AvatarItemsController& hands = *avatar.ItemController();
    hands.OnItemRemovedEvent.Add(owner, [this](ItemBase& item) { OnItemRemovedFromHand(item); });
    hands.OnItemPlacedEvent.Add(owner,
                                [this](ItemBase& item, AnimatedBodyPart hand) { OnItemPlacedInHand(item, hand); });
    hands.OnPlacementAnimationChange.Add(owner, update);
    hands.OnHandsSwitch.Add(owner, [this](AnimationData& animation) { OnHandsSwitch(animation); });

    AttachmentsHandler& outfit = *avatar.GetAttachmentsHandler();
    outfit.OnItemAdded.Add(owner, [this](ItemBaseSO& item, bool) { OnOutfitChanged(item.GetCategory()); });
    outfit.OnItemColorChanged.Add(owner, [this](Category category) { OnOutfitChanged(category); });
    outfit.OnItemRemoved.Add(owner, [this](ItemBaseSO& item) { OnOutfitChanged(item.GetCategory()); });

    if (auto* visibility = avatar.GetInChildren<AvatarVisibilityController>())
        visibility->OnItemBecameInvisible.Add(owner, [this] { ToggleInfluencerMode(false, true); });
    avatar.GetItemBase()->OnItemPlaced.Add(owner, update);
}

void InfluencerModeController::OnAnimationStart()
{
    animationPagesController->UpdateSelectedAnimations();
    // While the item track is playing, the marked categories stay as they are.
    if (!currentAvatar->GetAnimationController()->IsAnimationActive(TrackName::Item))
        categoriesController->ToggleSelectedCategories();
}

void InfluencerModeController::OnOutfitChanged(Category category)
{
    // Other clothes are kept out of the head picture, so they call for no new one.
    if (CategoryExtensions::IsAvatarHeadCategory(category))
        influencerModeAvatar->InitAvatar(*currentAvatar);
    UpdateAvailableCategories();
}

void InfluencerModeController::OnHandsSwitch(const AnimationData& animation)
{
    // An open item category follows the item to its new hand; another open category is not
    // disturbed.
    if (!CategoriesController::IsItemCategory(LastOpenedCategory()))
        return;
    if (animation.BodyPart() == AnimatedBodyPart::RightArm)
        categoriesController->OpenCategory(CategoryType::ItemRight, true);
    else if (animation.BodyPart() == AnimatedBodyPart::LeftArm)
        categoriesController->OpenCategory(CategoryType::ItemLeft, true);
}

void InfluencerModeController::OnItemPlacedInHand(ItemBase& item, AnimatedBodyPart hand)
{
    // A switch between hands is handled by OnHandsSwitch instead.
    if (currentAvatar->ItemController()->IsSwitchingHands())
        return;
    // Comes first so that the categories already reflect the new item when one of them is opened.
    // A hand other than the left arm leads to ItemRight.
    UpdateAvailableCategories();
    if (!isInfluencerModeActive || currentAvatar->GetAnimationController()->IsAnimationActive(TrackName::Item))
        return;
    // Opening also selects the item.
    categoriesController->OpenCategory(
        hand == AnimatedBodyPart::LeftArm ? CategoryType::ItemLeft : CategoryType::ItemRight, false);
    // Filling a held container can change what is on offer. The owner here is the controller, not
    // the binding, so OnItemRemovedFromHand has to unsubscribe by naming the same method.
    for (const Ref<ItemsContainer>& container : item.GetContainers())
        container->OnItemPlaced.Add(this, &InfluencerModeController::OnHeldContainerFilled);
}

void InfluencerModeController::OnItemRemovedFromHand(ItemBase& item)
{
    UpdateAvailableCategories();
    for (const Ref<ItemsContainer>& container : item.GetContainers())
        container->OnItemPlaced.Remove(this, &InfluencerModeController::OnHeldContainerFilled);
}

} // namespace InfluencerMode
