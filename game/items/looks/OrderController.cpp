/*
 * Decides how an item is layered, through its sorting order and its z. Both come from the y of its
 * position: SetCorrectOrder turns y into a sorting order and a base z, and BaseZHolder lists the
 * items that share a base so that small increments keep them apart. ResetOrder takes an item out
 * of its container or that list before it moves elsewhere. A container with order overrides
 * switches this automatic ordering off.
 */
#include "game/items/looks/OrderController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/SortingLayers.h"
#include "game/core/TransformExtensions.h"
#include "game/items/GlobalParams.h"
#include "game/items/ItemBase.h"
#include "game/items/looks/BaseZHolder.h"
#include "game/placement/containers/ItemsContainer.h"

#include <cmath>

using engine::SortingLayers;
using engine::Vec2;

namespace VidorudIvode {

namespace {

/// y in hundredths of a unit; ties round to even.
int StepsAt(float y) { return static_cast<int>(std::lrint(static_cast<double>(y * 100.0f))); }

} // namespace

void OrderController::Fields(engine::FieldVisitor& f)
{
    f("overrideSortingOrder", overrideSortingOrder);
    f("overrideDefaultLayer", overrideDefaultLayer);
    f("overrideLayerName", overrideLayerName);
    f("addPivotOffset", addPivotOffset);
    f("pivotOffset", pivotOffset);
    f("sortingGroup", sortingGroup);
    f("OnOrderChanged", OnOrderChanged);
    f.Shown("currentContainer", currentContainer);
    f.Getter("GetSortingOrder", this, &OrderController::GetSortingOrder);
}

void OrderController::Validate()
{
    if (!sortingGroup)
        sortingGroup = Get<engine::SortingGroup>();
}

void OrderController::Started()
{
    // An order that was set before the start, for example by RestoreOrder, is kept.
    if (orderSet)
        return;
    if (overrideDefaultLayer)
        SetLayer(overrideLayerName);
    RestoreOrder(GetTransform().Position());
}

void OrderController::RestoreOrder(engine::Vec3 savedPosition)
{
    SetCorrectOrder(savedPosition.XY());
    // SetCorrectOrder has just given the item a new z, so the saved one is passed on separately,
    // and only afterwards.
    if (BaseZHolder* holder = BaseZHolder::Instance())
        holder->Restore(*this, savedPosition.z);
}

Vec2 OrderController::WithPivot(Vec2 targetPos) const
{
    return addPivotOffset ? targetPos + Vec2{0, pivotOffset} : targetPos;
}

// The sign is turned so that lower items are drawn over higher ones: y = 1.5 gives -150 and y =
// -1.5 gives 150.
int OrderController::GetSortingOrderAtY(float y) { return -StepsAt(y); }

void OrderController::SetCorrectOrder(Vec2 targetPos)
{
    if (overrideSortingOrder || HasOrderOverrides())
        return;
    UpdateZPos(targetPos);
    SetCorrectSortingOrder(targetPos);
    // Stays false when the return above is taken, so Started will still try to order the item.
    orderSet = true;
}

void OrderController::SetCorrectSortingOrder(Vec2 targetPos)
{
    SetSortingOrder(GetSortingOrderAtY(WithPivot(targetPos).y));
}

void OrderController::UpdateZPos(Vec2 targetPos)
{
    BaseZHolder* holder = BaseZHolder::Instance();
    const float newBase = static_cast<float>(StepsAt(WithPivot(targetPos).y)) * GlobalParams::Params().zStepByY;
    // The old base is needed to find the item's entry, so this must come before baseZ is
    // overwritten. Comparing floats exactly works because both are whole steps times the same
    // factor.
    if (holder && newBase != baseZ)
        holder->RemoveItem(baseZ, *this);
    baseZ = newBase;
    // Counted before the item is added: the first item on a new base gets no offset, and the third
    // gets two increments.
    AddZOffsetByIncrement(holder ? static_cast<int>(holder->GetItemsWithSameBase(baseZ).size()) : 0);
    if (holder)
        holder->AddItem(baseZ, *this);
}

void OrderController::AddZOffsetByIncrement(int count)
{
    const float z = baseZ + GlobalParams::Params().zAxisIncrement * static_cast<float>(count);
    TransformExtensions::SetZPosition(GetTransform(), z);
}

void OrderController::ResetOrder(ItemBase& item)
{
    GetObject().SetParent(nullptr);
    SetLayerToDefault();
    // Has to be read before AddContainer(nullptr) below, which clears the container that the
    // answer depends on.
    const bool wasOrderedByContainer = HasOrderOverrides();
    if (ItemsContainer* container = CurrentContainer()) {
        container->RemoveItem(item);
        AddContainer(nullptr);
    }
    BaseZHolder* holder = BaseZHolder::Instance();
    // SetCorrectOrder does not list items whose container overrides the order, so there is no
    // entry to take out.
    if (wasOrderedByContainer || !holder)
        return;
    holder->RemoveItem(baseZ, *this);
    int place = 0; // renumber the remaining items
    // Closes the gap: if the first of three leaves, the other two move from increments 1 and 2 to
    // 0 and 1.
    for (const engine::Ref<OrderController>& other : holder->GetItemsWithSameBase(baseZ))
        other->AddZOffsetByIncrement(place++);
}

void OrderController::PrepareForPickup(ItemBase& item)
{
    ResetOrder(item);
    // Set after the reset, so that leaving the container cannot replace the dragging order.
    SetSortingOrder(DRAGGING_SORTING_ORDER);
}

bool OrderController::HasOrderOverrides() const
{
    return currentContainer && currentContainer->ImplementsOrderOverrides();
}

void OrderController::AddContainer(ItemsContainer* container)
{
    // Stored before the call below, so that code reacting to the change already finds the new
    // container. Null means the item is in none.
    currentContainer = container;
    OnCurrentContainerChanged(container);
}

int OrderController::GetSortingOrder() const { return sortingGroup ? sortingGroup->Order() : 0; }

void OrderController::SetSortingOrder(int order)
{
    // The override blocks every order that comes through here, including the dragging order, and
    // OnOrderChanged is not raised.
    if (overrideSortingOrder)
        return;
    if (!sortingGroup)
        return engine::LogInfo("<color=red>sortingGroup is null: </color>{}", Name());
    sortingGroup->SetOrder(order);
    OnOrderChanged(order);
}

// Writes z directly and leaves baseZ and the holder's lists alone, so a later renumbering of the
// same base replaces this z. The z changes even where overrideSortingOrder blocks the order.
void OrderController::OverrideOrder(float z, int order)
{
    TransformExtensions::SetZPosition(GetTransform(), z);
    SetSortingOrder(order);
}

int OrderController::GetSortingLayerID() const { return sortingGroup ? sortingGroup->SortingLayer() : 0; }

void OrderController::SetLayer(const std::string& name)
{
    if (sortingGroup)
        sortingGroup->SetSortingLayer(SortingLayers::Index(name));
}

void OrderController::SetLayerToDefault()
{
    // For an item with overrideDefaultLayer, its own named layer is the one to return to.
    SetLayer(overrideDefaultLayer ? overrideLayerName : std::string(SortingLayers::kDefault));
}

void OrderController::SetSortAtRoot(bool on)
{
    if (sortingGroup)
        sortingGroup->SetSortAtRoot(on);
}

void OrderController::SetSortingGroupActiveState(bool on)
{
    if (sortingGroup)
        sortingGroup->SetEnabled(on);
}

} // namespace VidorudIvode
