/*
 * Shows the objects of the current state, hides those of the others and fits the colliders to what
 * is shown. A change first raises the event through the base, then passes each entry to
 * SwitchState, which also goes through the entry's placements. A placement is closed by disabling
 * interactions on the item that owns its container, and opened by taking that back. Colliders come
 * last and change only if the current entry asks for it.
 */
#include "game/items/clicks/ClickActionObjectChanger.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Ref;

namespace VidorudIvode {

void ClickActionObjectChanger::ChangeInfo::Fields(engine::FieldVisitor& f)
{
    f("go", go);
    f("optionalObjects", optionalObjects);
    f("optionalPlacements", optionalPlacements);
    f("changeCollider", changeCollider);
    f("colliderOffset", colliderOffset);
    f("colliderSize", colliderSize);
}

void ClickActionObjectChanger::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("objectStates", objectStates);
    f("boundsCollider", boundsCollider);
    f("optionalBounds", optionalBounds);
    f("optionalColliders", optionalColliders);
}

engine::Object* ClickActionObjectChanger::GetFirstStateObject() const
{
    return objectStates.empty() ? nullptr : objectStates.front().go.Get();
}

std::vector<engine::SpriteRenderer*> ClickActionObjectChanger::GetAllImages(bool skipFirst) const
{
    std::vector<engine::SpriteRenderer*> images;
    // With three states, skipFirst collects the sprites of states 1 and 2 and leaves out those of
    // GetFirstStateObject.
    for (size_t i = skipFirst ? 1 : 0; i < objectStates.size(); ++i) {
        if (!objectStates[i].go) {
            engine::LogError("Object is null");
            continue;
        }
        const auto found = objectStates[i].go->GetAllInChildren<engine::SpriteRenderer>(true);
        images.insert(images.end(), found.begin(), found.end());
    }
    return images;
}

void ClickActionObjectChanger::ExecuteStateChangeActions(bool playerClicked)
{
    ClickActionStateChanger::ExecuteStateChangeActions(playerClicked);
    const ChangeInfo* current = EntryOfState(objectStates);
    // A state without an entry leaves the objects, placements and colliders as they were.
    if (!current)
        return;
    // Entries are told apart by address, so EntryOfState must return a pointer into this same
    // vector. An object should be listed under one state only: if it were under 0 and 1, entry 0
    // would show it in state 0 and entry 1 would hide it again.
    for (const ChangeInfo& state : objectStates)
        SwitchState(state, &state == current);
    // An entry that does not change the collider inherits the last box set. If only state 1 sets
    // one, it stays after the return to state 0.
    if (current->changeCollider)
        SetColliders(*current);
}

void ClickActionObjectChanger::SwitchState(const ChangeInfo& state, bool on)
{
    if (state.go)
        state.go->SetActive(on);
    for (const Ref<engine::Object>& object : state.optionalObjects)
        if (object)
            object->SetActive(on);
    // Adding and removing a disable state must name the same disabler, so it depends only on the
    // entry and not on `on`. Entries without a main object use this component.
    engine::Referable& disabler = state.go ? *state.go : static_cast<engine::Referable&>(*this);
    for (const Ref<PlacementBase>& placement : state.optionalPlacements)
        if (placement)
            SwitchPlacement(*placement, disabler, on);
}

void ClickActionObjectChanger::SwitchPlacement(const PlacementBase& placement, engine::Referable& disabler, bool on)
{
    const ItemsContainer* container = placement.GetItemsContainer();
    ItemBase* item = container ? container->SelfItem() : nullptr;
    // A placement without a container, or whose container belongs to no item, has nothing to
    // disable.
    if (!item)
        return;
    if (on)
        return item->RemoveDisableState(ItemDisableType::DisableInteractions, disabler);
    item->AddDisableState(ItemDisableType::DisableInteractions, disabler);
    // A draggable item also lets go of what is stacked on it when its state is not the current
    // one.
    if (item->As<ItemDraggable>())
        item->DropStackedItems();
}

void ClickActionObjectChanger::SetColliders(const ChangeInfo& state)
{
    std::vector<engine::BoxCollider*> boxes;
    if (boundsCollider)
        boxes.push_back(&boundsCollider->GetBoxCollider());
    for (const Ref<BoundsCollider>& bounds : optionalBounds)
        if (bounds)
            boxes.push_back(&bounds->GetBoxCollider());
    for (const Ref<engine::BoxCollider>& box : optionalColliders)
        if (box)
            boxes.push_back(box.Get());
    // Every box found gets the same size and offset, whichever of the three fields it came from.
    for (engine::BoxCollider* box : boxes) {
        box->SetSize(state.colliderSize);
        box->SetOffset(state.colliderOffset);
    }
}

} // namespace VidorudIvode
