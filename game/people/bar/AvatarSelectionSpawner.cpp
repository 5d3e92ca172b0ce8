/*
 * Builds the avatar row and the two suitcase slots, and fits them to the width of the camera's
 * view. Created copies the prefabs, hides the slots and lays everything out; LayOut runs again
 * whenever the screen is resized. The slots are kept in one vector, and their place in it is also
 * the row number used for their ids, sorting and size. Showing them takes two separate calls:
 * ShowInsideItems switches them on and ShowUpItemsSelection puts them in place.
 */
#include "game/people/bar/AvatarSelectionSpawner.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/MonoSingleton.h"
#include "game/items/ItemBase.h"
#include "game/people/bar/AvatarLimitPopup.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsContainer.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/bar/Suitcase.h"
#include "game/placement/containers/Contents.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/widgets/Followers.h"

#include <fmt/format.h>

#include <algorithm>
#include <string_view>
#include <vector>

using engine::Screen;

namespace VidorudIvode {

namespace {

constexpr std::string_view ITEM_SLOT = "items_slot_";
constexpr float AVATARS_CONTAINER_HORIZONTAL_PADDING = 2; // for the arrows
constexpr float kButtonsWidth = 2.5f;                     // of the interface, where that is not shrunk
constexpr engine::Vec3 kSlotShownPosition{0, 0, -9};
constexpr engine::Vec3 kSlotHiddenPosition{0, -20, -9};
constexpr float kRowWidthAtSlotScale1 = 27.5f;
constexpr int kFirstSlotOrder = 2;

} // namespace

void AvatarSelectionSpawner::Fields(engine::FieldVisitor& f)
{
    f("avatarSelectionManagerPrefab", avatarSelectionManagerPrefab);
    f("itemsContainerPrefab", itemsContainerPrefab);
    f("itemsContainerParent", itemsContainerParent);
    f("selectionBarController", selectionBarController);
    f("bottomRow", bottomRow);
    f("topRow", topRow);
    f("avatarLimitPopup", avatarLimitPopup);
}

void AvatarSelectionSpawner::Created()
{
    MonoSingleton::Created();
    // A second spawner stops here, so it builds no row and does not listen for resizes.
    if (Instance() != this)
        return;
    avatarSelectionManager = engine::Copy(*avatarSelectionManagerPrefab, itemsContainerParent->Parent());
    // The slots must exist before CancelHideTween and LayOut walk over them, and row 0 must be
    // added first, because LayOut numbers them by their place in the vector.
    AddSlot(0, *topRow);
    AddSlot(1, *bottomRow);
    CancelHideTween();
    LayOut();
    Screen::OnResized().Add(this, [this](engine::Vec2) { LayOut(); });
}

void AvatarSelectionSpawner::AddSlot(int row, engine::Object& follows)
{
    ItemsSelectionSlot& slot = engine::Copy(*itemsContainerPrefab, itemsContainerParent.Get());
    // The upper slot becomes items_slot_00 and the lower one items_slot_10. Another pattern would
    // give the slots other ids than those already saved.
    slot.GetSavableStaticContainer().SetItemID(fmt::format("{}{}0", ITEM_SLOT, row)); // row and column
    // Added to the prefab's own order: 2 for row 0 and 3 for row 1, so the two slots do not share
    // an order.
    slot.GetSortingGroup().SetOrder(slot.GetSortingGroup().Order() + kFirstSlotOrder + row);
    slot.GetObject().Add<TransformFollower>().SetTarget(&follows, false, true);
    slots.emplace_back(slot);
}

void AvatarSelectionSpawner::LayOut()
{
    selectionBarController->ResizeTiledSprite();
    const float view = GetInParents<engine::Camera>()->View().Width();
    const float suitcase = SelectionBarController::ITEMS_CONTAINER_WIDTH_PERCENTAGE * view;
    // Turns screen pixels into view units: 100 pixels of a screen 2000 wide, with a view 20 wide,
    // make 1.
    const float notch = Screen::SafeArea().min.x * view / Screen::Size().x;
    // With an interface scale of 1 this is 2.5 at the design height and 1.25 on a screen twice as
    // high.
    const float buttons = kButtonsWidth * Screen::InterfaceScale() * Screen::kDesignHeight / Screen::Size().y;
    // Zero is the middle of the view. With a view of 20, a suitcase of 5, no notch and buttons of
    // 2.5, left is 5 - 10 + 2 = -3 and right is 10 - 2.5 - 2 = 5.5, so the row is centred at 1.25
    // and 8.5 wide.
    const float left = suitcase - view / 2 + AVATARS_CONTAINER_HORIZONTAL_PADDING;
    const float right = view / 2 - notch - buttons - AVATARS_CONTAINER_HORIZONTAL_PADDING;
    avatarSelectionManager->GetTransform().SetLocalPosition({(left + right) / 2, 0, 0});
    // On a narrow view right can fall below left; the lower bound keeps the width positive.
    avatarSelectionManager->SetWidth(std::max(right - left, AvatarSelectionManager::DEFAULT_AVATAR_WIDTH));

    // Each slot gets half the container's height. Its scale follows the width beside the suitcase:
    // (20 - 5) / 27.5 is about 0.55.
    for (int row = 0; const engine::Ref<ItemsSelectionSlot>& slot : slots)
        slot->SetBoxColliderSize(suitcase, SelectionBarController::ItemsContainerHeight() / 2,
                                 (view - suitcase) / kRowWidthAtSlotScale1, row++);
}

AvatarsContainer& AvatarSelectionSpawner::GetAvatarsContainer() const
{
    return avatarSelectionManager->GetAvatarsContainer();
}

std::vector<SavableStaticContainer*> AvatarSelectionSpawner::SavableItemsSlots() const
{
    std::vector<SavableStaticContainer*> containers;
    for (const engine::Ref<ItemsSelectionSlot>& slot : slots)
        containers.push_back(&slot->GetSavableStaticContainer());
    return containers;
}

void AvatarSelectionSpawner::ShowUpItemsSelection()
{
    itemsContainerParent->SetActive(true);
    for (const engine::Ref<ItemsSelectionSlot>& slot : slots) {
        // A tween that is still running would move the slot away again. The slot itself is not
        // switched on here.
        engine::Tween::CancelAll(slot->GetObject());
        slot->GetTransform().SetLocalPosition(kSlotShownPosition);
        slot->Get<TransformFollower>()->LateUpdate(); // level with its shelf from the first frame on
    }
}

void AvatarSelectionSpawner::CancelHideTween()
{
    engine::Tween::CancelAll(GetObject());
    for (const engine::Ref<ItemsSelectionSlot>& slot : slots) {
        engine::Tween::CancelAll(slot->GetObject());
        slot->GetTransform().SetLocalPosition(kSlotHiddenPosition);
        slot->GetObject().SetActive(false);
    }
}

void AvatarSelectionSpawner::ShowInsideItems(bool show)
{
    for (const engine::Ref<ItemsSelectionSlot>& slot : slots) {
        slot->GetObject().SetActive(show);
        // The flag is inverted because this call takes whether the contents are disabled, not
        // whether they show.
        SetAllInsideDisabled(slot->GetItemsContainer(), ItemDisableType::DisableObject, *this, !show);
    }
}

} // namespace VidorudIvode
