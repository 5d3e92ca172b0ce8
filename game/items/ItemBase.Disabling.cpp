/*
 * Keeps, for each disable type, the objects that hold it on the item, and derives the item's real
 * state from those lists. Adding, removing or clearing disablers edits the lists and then runs
 * UpdateDisableState, which calls the virtual Disable and Enable methods. The versions here raise
 * their event on a change only, so a recomputation with the same outcome is silent. Once
 * DestroyItem has set destroyCallbackAdded, adding and removing have no effect.
 */
#include "game/items/ItemBase.h"

#include "engine/scene/Object.h"
#include "game/core/log/Log.h"

#include <algorithm>

using engine::Ref;
using engine::Referable;

namespace VidorudIvode {

void ItemBase::AddDisableState(ItemDisableType type, Referable& disabledByObject)
{
    // DestroyItem disables interactions directly, without recording a disabler. A recomputation
    // after that would find no disabler and enable them again.
    if (destroyCallbackAdded)
        return;
    auto& disablers = currentDisableStates[type];
    // An object is held once per type however often it is added, so one removal undoes it. With A
    // and B both holding DisableClicks, removing A leaves clicks off; removing B turns them on,
    // unless DisableBoth is held.
    if (std::ranges::find(disablers, &disabledByObject, &Ref<Referable>::Get) == disablers.end()) {
        disablers.emplace_back(disabledByObject);
        Log::MessageFormat({LogArea::ItemDisableType, &disabledByObject}, "Added {0} to {1}. Added by {2}", type,
                           Name(), &disabledByObject);
    }
    UpdateDisableState();
}

void ItemBase::RemoveDisableState(ItemDisableType type, Referable& disabledByObject)
{
    if (destroyCallbackAdded)
        return;
    RemoveDisabler(type, disabledByObject);
    UpdateDisableState();
}

void ItemBase::RemoveDisableState(Referable& disabledByObject)
{
    if (destroyCallbackAdded)
        return;
    for (const auto& [type, disablers] : currentDisableStates)
        RemoveDisabler(type, disabledByObject);
    UpdateDisableState();
}

void ItemBase::RemoveDisabler(ItemDisableType type, Referable& disabledByObject)
{
    if (std::erase(currentDisableStates[type], &disabledByObject) > 0)
        Log::MessageFormat({LogArea::ItemDisableType, &disabledByObject},
                           "Removed {0} from {1}. Removed by {2}. Left same object disables False", type, Name(),
                           &disabledByObject);
}

void ItemBase::AddDisableStateForAllItems(ItemDisableType type, Referable& disabledByObject)
{
    // The list can name an item more than once; adding the same disabler again changes nothing.
    for (ItemBase* item : GetAllConnectedItems())
        item->AddDisableState(type, disabledByObject);
}

void ItemBase::RemoveDisableStateForAllItems(ItemDisableType type, Referable& disabledByObject)
{
    for (ItemBase* item : GetAllConnectedItems())
        item->RemoveDisableState(type, disabledByObject);
}

void ItemBase::ClearDisableStates()
{
    currentDisableStates.clear();
    Log::MessageFormat({LogArea::ItemDisableType, this}, "Cleared disable states from {0}!", Name());
    UpdateDisableState();
}

bool ItemBase::IsDisabledFor(ItemDisableType type) const
{
    const auto* disablers = currentDisableStates.Find(type);
    return disablers && std::ranges::any_of(*disablers, [](const Ref<Referable>& by) { return by != nullptr; });
}

void ItemBase::UpdateDisableState()
{
    using Type = ItemDisableType;
    if (IsDisabledFor(Type::DisableObject))
        return DisableObject(); // the other states are updated when it is enabled again
    EnableObject();
    // DisableBoth covers interactions and clicks but leaves dragging alone.
    const bool both = IsDisabledFor(Type::DisableBoth);
    both || IsDisabledFor(Type::DisableInteractions) ? DisableInteractions() : EnableInteractions();
    both || IsDisabledFor(Type::DisableClicks) ? DisableClicks() : EnableClicks();
    IsDisabledFor(Type::DisableDragging) ? DisableDragging() : EnableDragging();
}

namespace {

void Switch(bool& state, bool on, engine::Event<>& told)
{
    if (state == on)
        return;
    state = on;
    told();
}

} // namespace

void ItemBase::DisableObject()
{
    // The object's own active flag serves as the state here. An object switched off by other means
    // is therefore switched on by the next update that finds no DisableObject disabler.
    if (!GetObject().IsActiveItself())
        return;
    GetObject().SetActive(false);
    OnDisableObjectState();
}

void ItemBase::EnableObject()
{
    if (GetObject().IsActiveItself())
        return;
    GetObject().SetActive(true);
    OnEnableObjectState();
}

void ItemBase::DisableInteractions() { Switch(interactionsDisabled, true, OnDisableInteractions); }
void ItemBase::EnableInteractions() { Switch(interactionsDisabled, false, OnEnableInteractions); }
void ItemBase::DisableClicks() { Switch(clicksDisabled, true, OnDisableClicks); }
void ItemBase::EnableClicks() { Switch(clicksDisabled, false, OnEnableClicks); }
void ItemBase::DisableDragging() { Switch(draggingDisabled, true, OnDisableDragging); }
void ItemBase::EnableDragging() { Switch(draggingDisabled, false, OnEnableDragging); }

} // namespace VidorudIvode
