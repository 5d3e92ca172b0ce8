/*
 * Shows one shelf of a storage closet at a time and slides to another on a belt. Filled pages are
 * moved ahead of empty ones, and the dots show which pages are within reach. An arrow click
 * reorders the pages and starts a slide, Update scales the items as they cross the edges, and
 * OnSlideFinished puts all pages back to rest. Because pages trade places in storagePages, a shelf
 * is recognized by its placement and not by its index. Other code can fill shelves through
 * AddItemToStorage, Store and ReplaceOlder.
 */
#include "game/shops/storage/StorageClosetController.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Ease.h"
#include "game/analytics/Discoveries.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/ISavableComponent.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementInLine.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/shops/conveyor/BeltLines.h"
#include "game/shops/conveyor/ConveyorController.h"
#include "game/shops/storage/StoragePageIndicator.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <ranges>
#include <utility>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// Too small to see but not zero, which keeps the item's transform invertible.
constexpr Vec2 SCALE_OUT_SIZE{0.0001f, 0.0001f};
constexpr Vec2 SCALE_IN_SIZE{1, 1};

} // namespace

void StoragePageData::Fields(engine::FieldVisitor& f) { f("placement", placement); }

ItemsContainer& StoragePageData::Container() const { return *placement->GetItemsContainer(); }

bool StoragePageData::HasItems() const { return Container().HasItemsInside(); }

float StoragePageData::Room() const
{
    float room = placement->Width();
    for (const Ref<ItemBase>& item : Container().GetItems())
        room -= item->GetBoundsCollider()->GetWidth(false);
    return room;
}

void StoragePageData::SetState(bool isShown, bool acceptsDrops) const
{
    // Separate from being shown, because both pages of a slide are visible while neither may take
    // a drop.
    placement->BlockInteraction = !acceptsDrops;
    placement->GetObject().SetActive(isShown);
}

void StoragePageData::MoveTo(float offsetX)
{
    // The resting place is noted on the first call, so offsets do not add up: MoveTo(5) followed
    // by MoveTo(0) ends where the page began.
    if (!initialPos)
        initialPos = placement->GetTransform().LocalPosition();
    placement->GetTransform().SetLocalPosition(*initialPos + engine::Vec3{offsetX, 0});
}

void StorageClosetController::Fields(engine::FieldVisitor& f)
{
    f("paddingBetweenLines", paddingBetweenLines);
    f("scaleInDuration", scaleInDuration);
    f("scaleOutDuration", scaleOutDuration);
    f("scaleInEase", scaleInEase);
    f("scaleOutEase", scaleOutEase);
    f("nextPageClick", nextPageClick);
    f("previousPageClick", previousPageClick);
    f("conveyorController", conveyorController);
    f("leftPos", leftPos);
    f("rightPos", rightPos);
    f("storagePages", storagePages);
    f("indicators", indicators);
    f.Getter("CurrentPage", this, &StorageClosetController::CurrentPage);
}

void StorageClosetController::Created()
{
    // No frames are needed at rest. Update dereferences two container references, and SwitchToPage
    // fills these in before it turns the frames on.
    SetFrames(false);
    PreparePage(currentPage);
}

void StorageClosetController::SwitchedOn()
{
    nextPageClick->OnClick.Add(this, &StorageClosetController::OnNextPageClick);
    previousPageClick->OnClick.Add(this, &StorageClosetController::OnPreviousPageClick);
    for (const StoragePageData& page : storagePages) {
        page.Container().OnItemPlacementStart.Add(this, &StorageClosetController::OnItemPlacementStart);
        page.Container().OnItemRemoved.Add(this, &StorageClosetController::OnItemRemoved);
    }
}

void StorageClosetController::SwitchedOff()
{
    // Undoes each subscription of SwitchedOn, so that switching on again does not make the
    // handlers run twice.
    nextPageClick->OnClick.RemoveAll(this);
    previousPageClick->OnClick.RemoveAll(this);
    for (const StoragePageData& page : storagePages) {
        page.Container().OnItemPlacementStart.RemoveAll(this);
        page.Container().OnItemRemoved.RemoveAll(this);
    }
}

void StorageClosetController::Started()
{
    // The saved page waits for the items, because whether a page is visible depends on what the
    // shelves hold.
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &StorageClosetController::OpenSavedPage);
}

// Page order

bool StorageClosetController::IsPageVisible(int index) const
{
    // The first two pages can be reached even when empty, a later one only if it or the page
    // before it holds something. With pages 0 to 2 filled out of 6, page 3 is offered as the next
    // empty one, but page 4 is not.
    return index >= 0 && index < PageCount() && (index <= 1 || Page(index).HasItems() || Page(index - 1).HasItems());
}

/// The current page stays the same shelf, whatever index that gets.
void StorageClosetController::Reorder(FirstPage firstPage)
{
    // Noted before the partition, since currentPage may point to another shelf afterwards.
    const Ref<PlacementInLine> shown = Page(currentPage).placement;
    // A stable partition keeps the filled pages in their order. Given empty A, empty B and filled
    // C, Kept leaves A in front and yields A, C, B, while Reordered yields C, A, B.
    std::ranges::stable_partition(storagePages | std::views::drop(firstPage == FirstPage::Kept ? 1 : 0),
                                  &StoragePageData::HasItems);
    currentPage =
        static_cast<int>(std::ranges::find(storagePages, shown, &StoragePageData::placement) - storagePages.begin());
    UpdateIndicators();
}

void StorageClosetController::UpdateIndicators()
{
    // Dots and pages match by index, and a dot beyond the last page is hidden because
    // IsPageVisible refuses it.
    for (int index = 0; const Ref<StoragePageIndicator>& dot : indicators) {
        const StoragePageState otherPage = IsPageVisible(index) ? StoragePageState::Inactive : StoragePageState::Hidden;
        dot->SetState(index == currentPage ? StoragePageState::Active : otherPage);
        ++index;
    }
}

void StorageClosetController::PreparePage(int index)
{
    // Sorting comes before the index is used, so the index means a place in the new order.
    Reorder(FirstPage::Kept);
    currentPage = index;
    for (int i = 0; i < PageCount(); ++i)
        Page(i).SetState(i == index, i == index);
    UpdateIndicators();
}

void StorageClosetController::OnItemPlacementStart(ItemBase&, bool onSceneStart)
{
    UpdateIndicators();
    // Items that are put back when the scene starts do not count as use by the player.
    if (!onSceneStart)
        RuvuDiverAnalytics::ReportRepeatedUse("any_item_placed_inside_storage");
}

void StorageClosetController::OnItemRemoved(ItemBase& item)
{
    // An item that has been taken out must no longer be a candidate for ReplaceOlder.
    std::erase(putAway, item.InstanceID());
    // A second slide cannot start during the first, so an emptied page is only noted, and
    // OnSlideFinished deals with it. The flag may also be set for a page that was empty from the
    // start, which does no harm because SlideOnIfEmptied checks again.
    if (!isAnimating)
        SlideOnIfEmptied();
    else if (!currentPageContainer->HasItemsInside() || !nextPageContainer->HasItemsInside())
        wasEmptiedWhileSliding = true;
    UpdateIndicators();
}

/// The emptied page moves behind the filled ones.
void StorageClosetController::SlideOnIfEmptied()
{
    // Moves on only from an empty page to a filled one; with nothing on the next page the empty
    // shelf stays in view.
    if (Page(currentPage).HasItems() || currentPage + 1 >= PageCount() || !Page(currentPage + 1).HasItems())
        return;
    // Read before the switch changes currentPage. Only when page 0 itself was emptied may it lose
    // its place at the front.
    const FirstPage firstPage = currentPage == 0 ? FirstPage::Reordered : FirstPage::Kept;
    SwitchToPage(currentPage + 1, ConveyorDirection::Left);
    // Reordering after the switch keeps the arriving shelf current: with A emptied, the slide goes
    // to B, then A, B, C becomes B, C, A and B's index changes from 1 to 0.
    Reorder(firstPage);
}

// Sliding

void StorageClosetController::OnNextPageClick()
{
    if (isAnimating)
        return;
    Reorder(FirstPage::Kept);
    // Page 0 leads to page 1 even when it is empty. From any other empty page the round starts
    // over at 0, and from the last page the modulo in SwitchToPage does the same.
    SwitchToPage(currentPage == 0 || Page(currentPage).HasItems() ? currentPage + 1 : 0, ConveyorDirection::Left);
}

void StorageClosetController::OnPreviousPageClick()
{
    if (isAnimating)
        return;
    Reorder(FirstPage::Kept);
    // Going back from page 0 leads to the first empty page after the filled ones: with pages 0 and
    // 1 filled out of 6 that is page 2. If all 6 are filled, the cap makes it page 5.
    int lastFilled = PageCount() - 1;
    while (lastFilled > 0 && !Page(lastFilled).HasItems())
        --lastFilled;
    SwitchToPage(currentPage > 0 ? currentPage - 1 : std::min(lastFilled + 1, PageCount() - 1),
                 ConveyorDirection::Right);
}

void StorageClosetController::SwitchToPage(int index, ConveyorDirection direction)
{
    index %= PageCount();
    if (index == currentPage)
        return;
    StoragePageData& leaving = Page(currentPage);
    StoragePageData& arriving = Page(index);
    // Used both as the arriving page's starting offset and as the belt's travel, so that page
    // comes to a stop exactly at its resting place.
    const float distance = arriving.placement->Width() + paddingBetweenLines;

    isAnimating = true;
    activeDirection = direction;
    // Changes as the slide starts, not when it ends, so items added meanwhile go to the arriving
    // shelf.
    currentPage = index;
    // Despite its name this is the page that leaves; currentPage already means the other one.
    currentPageContainer = leaving.Container();
    nextPageContainer = arriving.Container();

    arriving.SetState(true, false);
    // The page starts on the side it comes from: with a distance of 12 and a slide to the left, it
    // begins at +12.
    arriving.MoveTo(-SignOf(direction) * distance);
    // Starts the items shrunk, and Update lets each grow once it has crossed the edge.
    for (const Ref<ItemBase>& item : nextPageContainer->GetItems())
        item->SetScale(SCALE_OUT_SIZE);
    leaving.SetState(true, false);
    leaving.MoveTo(0);

    SetFrames(true);
    UpdateIndicators();
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_RewardAreaStorageConveyor, *this);
    conveyorController->MoveDistance(direction, distance,
                                     {leaving.placement->GetObject(), arriving.placement->GetObject()},
                                     {this, &StorageClosetController::OnSlideFinished});
}

void StorageClosetController::Update()
{
    const bool slidesRight = activeDirection == ConveyorDirection::Right;
    // On a slide to the right, leaving items shrink at the right edge and arriving ones grow at
    // the left edge. A slide to the left swaps the two.
    ScaleItemsPast(*currentPageContainer, slidesRight ? *rightPos : *leftPos, SCALE_OUT_SIZE, scaleOutDuration,
                   scaleOutEase);
    ScaleItemsPast(*nextPageContainer, slidesRight ? *leftPos : *rightPos, SCALE_IN_SIZE, scaleInDuration, scaleInEase);
}

/// Scales the items whose leading side has crossed the edge.
void StorageClosetController::ScaleItemsPast(const ItemsContainer& container, const engine::Object& edge, Vec2 scale,
                                             float seconds, engine::Ease ease) const
{
    const float sign = SignOf(activeDirection);
    for (const Ref<ItemBase>& item : container.GetItems()) {
        // Positive once the leading side is across. Sliding left with the edge at -5, an item at
        // -4.5 with half width 1 gives -0.5 + 1 = 0.5, as its left side is already at -5.5.
        const float past = sign * (item->GetTransform().Position().x - edge.GetTransform().Position().x) +
                           item->GetBoundsCollider()->GetHalfWidth(false);
        // This runs every frame, so items that are being scaled or already have the target scale
        // are left out; otherwise their animation would keep restarting.
        if (past > 0 && !item->IsAnimatingScale() && item->GetTransform().LocalScale().XY() != scale)
            item->AnimateScale(scale, seconds, ease);
    }
}

/// Hidden pages rest in place and at full size, so that they can be shown without a slide.
void StorageClosetController::OnSlideFinished()
{
    isAnimating = false;
    SetFrames(false);
    for (int i = 0; i < PageCount(); ++i) {
        Page(i).SetState(i == currentPage, i == currentPage);
        Page(i).MoveTo(0);
        // Items on the shown page that are still growing may finish their animation; all the
        // others get their full size at once.
        for (const Ref<ItemBase>& item : Page(i).Container().GetItems())
            if (i != currentPage || !item->IsAnimatingScale())
                item->ResetScale();
    }
    // The flag is cleared before SlideOnIfEmptied, which may start a new slide that needs it
    // again.
    if (!std::exchange(wasEmptiedWhileSliding, false))
        return;
    SlideOnIfEmptied();
    // Needed even if no new slide began, since the page that has just left may be the empty one.
    Reorder(FirstPage::Reordered);
}

// Filling by code

Vec2 StorageClosetController::GetCurrentContainerXBounds() const
{
    const PlacementInLine& line = *Page(currentPage).placement;
    // x is the left bound and y the right one.
    return {line.GetLeftBound().x, line.GetRightBound().x};
}

float StorageClosetController::GetCurrentContainerYPos() const
{
    return Page(currentPage).placement->GetTransform().Position().y;
}

void StorageClosetController::AddItemToStorage(ItemDraggable& item)
{
    NotePutAway(item);
    item.StartInteractionFromOutside(*Page(currentPage).placement);
}

bool StorageClosetController::CanStore(ItemDraggable& item) const
{
    PlacementInLine& line = *Page(currentPage).placement;
    // A shelf in mid-slide is blocked and would refuse for that reason alone. The block is lifted
    // just for the question and put back before returning.
    const bool isSliding = std::exchange(line.BlockInteraction, false);
    const bool accepts = line.CanInteractWith(item) &&
                         line.Get<OverlapInteraction>()->AdmitsSize(item.GetBoundsCollider()->GetSize(true));
    line.BlockInteraction = isSliding;
    return accepts;
}

float StorageClosetController::MostRoom() const
{
    // At least one page must exist, as an empty range has no maximum.
    return std::ranges::max(storagePages | std::views::transform(&StoragePageData::Room));
}

void StorageClosetController::Store(ItemDraggable& item)
{
    const float width = item.GetBoundsCollider()->GetWidth(true);
    // The first shelf with enough room wins. If none has it, the one with the most room is used,
    // even though the item does not fit there.
    auto page = std::ranges::find_if(storagePages, [&](const StoragePageData& p) { return p.Room() >= width; });
    if (page == storagePages.end())
        page = std::ranges::max_element(storagePages, {}, &StoragePageData::Room);

    // The item's centre goes where the free space begins, taking that space to be at the right
    // end: bound 5, room 4 and width 2 give 5 - 4 + 1 = 2. When the room is too small, the width
    // replaces it, so the item's right side ends at the bound.
    Put(item, *page, page->placement->GetRightBound().x - std::max(page->Room(), width) + width / 2);
}

void StorageClosetController::Put(ItemDraggable& item, const StoragePageData& page, float x)
{
    NotePutAway(item);
    const Ref<PlacementInLine> shown = Page(currentPage).placement;
    PlacementInLine& line = *page.placement;
    // The target may be a hidden page, so it is shown and unblocked to take the item. PreparePage
    // then hides the pages that should not be seen.
    page.SetState(true, true);
    TransformExtensions::SetPosition(item.GetTransform(),
                                     {x, line.GetTransform().Position().y, item.GetTransform().Position().z});
    item.StartInteractionFromOutside(line);
    PreparePage(
        static_cast<int>(std::ranges::find(storagePages, shown, &StoragePageData::placement) - storagePages.begin()));
}

/// Other things are listed as persistent only because they lie here.
void StorageClosetController::NotePutAway(const ItemDraggable& item)
{
    const std::string id = item.InstanceID();
    // The order of this list decides which item ReplaceOlder tries first, and an id is entered
    // only once.
    if (PersistentItemsData::IsItemPersistent(id) && !PersistentItemsData::IsItemInContainerIds(id))
        engine::AddOnce(putAway, id);
}

bool StorageClosetController::ReplaceOlder(ItemDraggable& gift)
{
    for (const std::string& id : putAway) {
        SavableItem* savable = SavableItemLoader::GetItemByID(id);
        const Ref<ItemDraggable> older = savable ? savable->Get<ItemDraggable>() : nullptr;
        // An id that leads to no item leaves older null, so no page matches and the next id is
        // tried.
        const auto page = std::ranges::find_if(
            storagePages, [&](const StoragePageData& p) { return older && p.Container().ContainsItem(*older); });
        // The page test has to stay first: without a match savable may be null, and the rest is
        // then not evaluated.
        if (page == storagePages.end() || savable->PrefabName() != gift.GetSavableItem()->PrefabName() ||
            older->HasItemsInsideContainer())
            continue;
        older->SetIsBeingDestroyed(); // nothing makes room for it any more
        // Put may add to putAway and the removal may erase from it, so from here on id is not read
        // again and the loop must end with the return.
        Put(gift, *page, older->GetTransform().Position().x);
        // Lives until the function returns, so it spans both the removal from the list and the
        // destruction.
        const SaveWithNext waiting;
        PersistentItemsData::RemoveFromList(older->InstanceID()); // or it would come back
        older->DestroyItem(false, true);
        return true;
    }
    return false;
}

void StorageClosetController::JumpToNextPage() { PreparePage((currentPage + 1) % PageCount()); }

void StorageClosetController::ResetStorageToSavedPage()
{
    // A saved page that can no longer be reached is replaced by page 0.
    if (const int page = savedPage.value_or(0); page != currentPage)
        PreparePage(IsPageVisible(page) ? page : 0);
}

// Saving

void StorageClosetController::Restore(const StorageSaveData& record)
{
    // Only remembered here; OpenSavedPage shows the page once the items are there.
    savedPage = record.activePage;
    putAway = record.putAway;
}

void StorageClosetController::OpenSavedPage()
{
    // Only the first load opens the saved page, so later ones do not turn the page under the
    // player.
    if (std::exchange(isRestored, true))
        return;
    // Visibility depends on the page order, so the pages are sorted before the saved index is
    // tested.
    Reorder(FirstPage::Kept);
    // The saved value itself is corrected, because IsModified compares the current page with it.
    if (savedPage && !IsPageVisible(*savedPage))
        savedPage = 0;
    PreparePage(savedPage.value_or(0));
}

StorageSaveData StorageClosetController::State() const
{
    // Until the saved page has been opened, currentPage does not reflect it, so a save made that
    // early writes the loaded page back.
    return {isRestored ? currentPage : savedPage.value_or(0), putAway};
}

/// Back on the loaded page, it may still differ from a save made in between.
ComponentState StorageClosetController::IsModified() const
{
    return isRestored && savedPage && *savedPage != currentPage ? ComponentState::Modified : ComponentState::Unknown;
}

} // namespace VidorudIvode
