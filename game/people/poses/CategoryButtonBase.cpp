/*
 * Holds what the category buttons share: the list of animations on offer, the button's look and
 * the steps that open a category in the animation panel. TryInitCategory sets the avatar and the
 * bar, on which nearly everything else relies, and hides the button if its list is empty. Derived
 * classes change the list, the icon or the click through the virtual methods, while OpenCategory
 * keeps the order of the steps. The indicators follow what the avatar's controller is playing, not
 * which category is open.
 */
#include "game/people/poses/CategoryButtonBase.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/poses/AnimationPanel.h"
#include "game/people/poses/CategoriesController.h"
#include "game/people/poses/DataController.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/placement/PlacementReactionData.h"

using namespace VidorudIvode;
using engine::Ref;

namespace InfluencerMode {

namespace {

bool IsPlaying(const AnimationController& controller, CategoryType type)
{
    // The two hands share the Item track, so the animation's body part tells which hand's mark is
    // lit. One that uses both arms lights neither.
    const AnimationData* withItem = controller.GetActiveAnimationData(TrackName::Item);
    switch (type) {
    case CategoryType::Emote:
        return controller.IsAnimationActive(TrackName::Emote);
    case CategoryType::ItemLeft:
        return withItem && withItem->BodyPart() == AnimatedBodyPart::LeftArm;
    case CategoryType::ItemRight:
        return withItem && withItem->BodyPart() == AnimatedBodyPart::RightArm;
    case CategoryType::PoseUpper:
        return controller.IsAnimationActive(TrackName::PoseUpper);
    case CategoryType::PoseLower:
        return controller.IsAnimationActive(TrackName::PoseLower);
    case CategoryType::PoseBody:
        return controller.IsAnimationActive(TrackName::PoseBody);
    default:
        return false;
    }
}

} // namespace

void SelectedCategoryIndicator::CategoryIndicator::Fields(engine::FieldVisitor& f)
{
    f("selectedIndicator", selectedIndicator);
    f("categoryType", categoryType);
}

void SelectedCategoryIndicator::Fields(engine::FieldVisitor& f) { f("indicators", indicators); }

void SelectedCategoryIndicator::ToggleIndicators(const AnimationController& controller) const
{
    for (const CategoryIndicator& indicator : indicators)
        indicator.selectedIndicator->SetActive(IsPlaying(controller, indicator.categoryType));
}

void CategoryButtonBase::Fields(engine::FieldVisitor& f)
{
    AnimatedButtonAppearance::Fields(f);
    f("icon", icon);
    f("categoryIcon", categoryIcon);
    f("spriteSelected", spriteSelected);
    f("spriteNotSelected", spriteNotSelected);
    f("categoryType", categoryType);
    f("button", button);
}

void CategoryButtonBase::Created()
{
    // Until TryInitCategory has set an avatar, clicks are ignored, because the handlers
    // dereference it.
    button->OnClick.Add(this, [this] {
        if (savableAvatar)
            OnClick();
    });
}

// Requires an avatar; callers that may run before TryInitCategory check for one first.
AnimationController& CategoryButtonBase::Controller() const { return *savableAvatar->GetAnimationController(); }
void CategoryButtonBase::SetCategorySprite(engine::Sprite* sprite) { categoryIcon->SetSprite(sprite); }

bool CategoryButtonBase::SuitsAge(const AnimationData& animation) const
{
    return animation.IsAgeCategoryCompatible(savableAvatar->GetAvatarAgeCategory());
}

// Offered animations

void CategoryButtonBase::TryInitCategory(SavableAvatar& avatar, CategoriesController& owner)
{
    // Has to be read before the next line overwrites the old avatar.
    const bool isOtherAvatar = savableAvatar != &avatar;
    savableAvatar = avatar;
    bar = owner;
    // A copy, because InitCategory replaces the list. The icon is renewed only if the avatar or
    // the list differs, since derived classes may fetch a new sprite for it.
    const Animations before = availableAnimations;
    InitCategory();
    if (isOtherAvatar || availableAnimations != before)
        InitIcon();
    ToggleIndicators();
}

void CategoryButtonBase::InitCategory()
{
    availableAnimations = GetAvailableAnimations();
    GetObject().SetActive(!availableAnimations.empty());
}

CategoryButtonBase::Animations CategoryButtonBase::GetAvailableAnimations()
{
    // Types other than emotes and poses get an empty list here and rely on a derived class to fill
    // it.
    if (categoryType == CategoryType::Emote)
        return Controller().GetAnimationsData().GetAnimations(AnimationCategory::Emote, Controller().GetAvatarState());
    return categoryType == CategoryType::Pose ? GetPoses() : Animations();
}

CategoryButtonBase::Animations CategoryButtonBase::GetPoses() const
{
    AnimationController& controller = Controller();
    Animations poses =
        controller.GetAnimationsData().GetAnimations(AnimationCategory::Pose, controller.GetAvatarState());
    if (const PlacementReactionData* seat = controller.Hands().TryGetPlacementReactionData())
        seat->RemoveUnavailableAnimations(poses);
    // The age applies to every pose, the other two checks only to poses that have conditions.
    std::erase_if(poses, [&](const Ref<AnimationData>& pose) {
        return !SuitsAge(*pose) ||
               (pose->HasAnimationConditions() && (!pose->IsAnimationAvailableWithCurrentStylingItems(controller) ||
                                                   !pose->IsAnimationAvailable(nullptr, controller)));
    });
    return poses;
}

// Opening

void CategoryButtonBase::OnClick()
{
    // What is on offer may have changed since the bar was set up, so a click reads the list again.
    InitCategory();
    OpenCategory(false);
}

bool CategoryButtonBase::TryOpenCategory(bool onHandsSwitch)
{
    // After a switch of hands the cached list and icon may belong to another item. The icon is
    // renewed even if the list is equal, as two items can offer the same animations.
    if (onHandsSwitch && savableAvatar) {
        InitCategory();
        InitIcon();
    }
    if (availableAnimations.empty())
        return false;
    OpenCategory(onHandsSwitch);
    return true;
}

void CategoryButtonBase::OpenCategory(bool onHandsSwitch)
{
    // Comes first, because a derived class may select an item or set custom icons here, and
    // ShowAnimations compares and shows those icons.
    OnOpening();
    // Must precede ShowAnimations, whose buttons fall back to this sprite when an animation has no
    // icon.
    InfluencerModeController::Instance()->SetCategorySprite(categoryIcon->GetSprite());
    // Clears all buttons, this one too, so its own selected state can be set only afterwards.
    bar->ResetSelectedCategories();
    UpdateCategoryButtonState(true);
    DataController& memory = *DataController::Instance();
    const std::string& avatarID = savableAvatar->InstanceID();
    bar->Pages().ShowAnimations(availableAnimations, *savableAvatar, onHandsSwitch,
                                memory.IsSameCategory(categoryType, avatarID));
    // Stored only after IsSameCategory was asked above; the other way round the category would be
    // compared with itself.
    memory.SetLastOpenedCategory(avatarID, categoryType);
}

void CategoryButtonBase::UpdateCategoryButtonState(bool isSelected)
{
    // The social button keeps its selected face while a social animation plays, even when the bar
    // resets all buttons.
    const bool isChatting =
        categoryType == CategoryType::Social && savableAvatar && Controller().IsSocialAnimationPlaying();
    icon->SetSprite((isSelected || isChatting ? spriteSelected : spriteNotSelected).Get());
    ToggleIndicators();
}

void CategoryButtonBase::ToggleIndicators() const
{
    // The indicator component is optional; a button without one has no marks to refresh.
    if (const auto* indicator = Get<SelectedCategoryIndicator>(); indicator && savableAvatar)
        indicator->ToggleIndicators(Controller());
}

} // namespace InfluencerMode
