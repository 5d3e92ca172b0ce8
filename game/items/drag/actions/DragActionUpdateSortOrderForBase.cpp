/*
 * Maintains a shared list in which an item's position decides its sorting group order and its z.
 * Moving an item takes it out of the list, renumbers the members from 0 without gaps and puts it
 * back at its new place. Loading applies a saved index directly and leaves the list alone until
 * the next move sorts it by those indexes.
 */
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"

#include "engine/render/SortingGroup.h"
#include "game/core/TransformExtensions.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemBase.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

/// Bounds a loaded index: a huge one would put the item's z outside the camera's range.
constexpr int kMaxLoadedIndex = 9999;

} // namespace

void DragActionUpdateSortOrderForBase::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("sortingGroup", sortingGroup);
    f("orderIndex", orderIndex);
}

void DragActionUpdateSortOrderForBase::Validate()
{
    DragActionBase::Validate();
    if (!sortingGroup && selfItem)
        sortingGroup = selfItem->Get<engine::SortingGroup>();
}

void DragActionUpdateSortOrderForBase::LeaveList()
{
    // Null references are removed here too, which UpdateItemsOrder relies on: it uses the members
    // without a check, so LeaveList must run first.
    std::erase_if(GetList(), [this](const auto& member) { return !member || member == this; });
}

void DragActionUpdateSortOrderForBase::MoveToHighestSortingOrder()
{
    LeaveList();
    UpdateItemsOrder();
    // The others now hold 0 to n - 1, so this item takes n: with three others left it gets 3.
    ApplyNewOrder(static_cast<int>(GetList().size()));
    GetList().emplace_back(this);
}

void DragActionUpdateSortOrderForBase::InsertItemAtIndex(int index)
{
    LeaveList();
    DepthList& list = GetList();
    orderIndex = std::max(index, 0);
    // The place in the list matters because the sort is stable. Inserting X at 1 into A0, B1, C2
    // gives A0, X1, B1, C2, so X stays ahead of B and the renumbering makes B 2 and C 3.
    list.emplace(list.begin() + std::min<std::ptrdiff_t>(orderIndex, std::ssize(list)), this);
    UpdateItemsOrder();
}

void DragActionUpdateSortOrderForBase::UpdateItemsOrder()
{
    DepthList& list = GetList();
    std::ranges::stable_sort(list, {}, [](const auto& member) { return member->orderIndex; });
    for (int index = 0; const auto& member : list)
        member->ApplyNewOrder(index++);
}

void DragActionUpdateSortOrderForBase::ApplyNewOrder(int index)
{
    orderIndex = index;
    if (sortingGroup)
        sortingGroup->SetOrder(index);
    const float z = GetInitialZValue() + GlobalParams::Params().zAxisIncrement * static_cast<float>(index);
    TransformExtensions::SetZPosition(selfItem->GetTransform(), z);
}

void DragActionUpdateSortOrderForBase::Restore(const WallOrderData& record)
{
    ApplyNewOrder(std::clamp(record.orderIndex, 0, kMaxLoadedIndex));
}

WallOrderData DragActionUpdateSortOrderForBase::State() const { return {orderIndex}; }

void DragActionUpdateSortOrderForWall::Fields(engine::FieldVisitor& f)
{
    DragActionUpdateSortOrderForBase::Fields(f);
    f("ShouldDisableSortingOrderUpdateOnClick", disableUpdateOnClick);
}

} // namespace VidorudIvode
