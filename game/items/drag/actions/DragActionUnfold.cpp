/*
 * Switches an item between a folded and a hanging look and fits its colliders to the look on show.
 * Drag starts, drops, hooks and restored records all end in SetLook, which swaps the visuals,
 * blocks or opens stacking and then resizes the colliders. The sizes come from a table keyed by
 * the visual's object name, which Validate fills where an entry is missing. The active flag of the
 * folded visual is the state that gets saved.
 */
#include "game/items/drag/actions/DragActionUnfold.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/placement/placements/PlacementStackable.h"

#include <algorithm>
#include <limits>
#include <utility>

using engine::Object;
using engine::Vec2;

namespace VidorudIvode {

void FoldedData::Fields(engine::FieldVisitor& f) { f("isFolded", isFolded); }

void DragActionUnfold::BoundsData::Fields(engine::FieldVisitor& f)
{
    f("name", name);
    f("size", size);
    f("offset", offset);
}

void DragActionUnfold::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("hangingVisual", hangingVisual);
    f("foldedVisual", foldedVisual);
    f("boundsData", boundsData);
    f("colliders", colliders);
    f("placementStackable", placementStackable);
}

void DragActionUnfold::Validate()
{
    DragActionBase::Validate();
    // Existing entries are kept, so sizes set in content survive. A renamed visual no longer
    // matches its entry and is measured anew.
    for (const Object* look : {hangingVisual.Get(), foldedVisual.Get()})
        if (look && !FindBounds(*look))
            SetUpBounds(*look);
}

// Bounds

void DragActionUnfold::SetUpBounds(const Object& look)
{
    const auto* renderer = look.GetInChildren<engine::Renderer>(true);
    if (!renderer)
        return engine::LogError("No visual is found!");
    const Vec2 size = renderer->Bounds().Size();
    // The offset is half the height, so a visual of 2 by 3 gets the offset (0, 1.5) and its box
    // reaches from 0 to 3 above the origin.
    boundsData.push_back({look.Name(), size, {0, size.y / 2}});
}

const DragActionUnfold::BoundsData* DragActionUnfold::FindBounds(const Object& look) const
{
    // The result points into the vector, so it must not be kept across a push_back.
    const auto found = std::ranges::find(boundsData, look.Name(), &BoundsData::name);
    return found == boundsData.end() ? nullptr : &*found;
}

DragActionUnfold::BoundsData* DragActionUnfold::FindBounds(const Object& look)
{
    return const_cast<BoundsData*>(std::as_const(*this).FindBounds(look));
}

void DragActionUnfold::ResizeColliders(const Object& look) const
{
    const BoundsData* bounds = FindBounds(look);
    for (const engine::Ref<engine::BoxCollider>& collider : colliders)
        if (bounds) {
            collider->SetSize(SetOrDefault(bounds->size, "size"));
            collider->SetOffset(SetOrDefault(bounds->offset, "offset"));
        } else {
            // Without an entry the colliders keep their last size, and each one is logged.
            engine::LogInfo("Bounds data for {} is not found! {}", collider->Name(), selfItem->InstanceID());
        }
}

Vec2 DragActionUnfold::SetOrDefault(Vec2 value, std::string_view what) const
{
    constexpr float kUnset = -std::numeric_limits<float>::infinity();
    // Only a value with both parts at negative infinity counts as unset and becomes (1, 1).
    if (value.x != kUnset || value.y != kUnset)
        return value;
    engine::LogError("Bounds {} is negative infinite {}, setting to (1,1)", what, GetObject().Parent()->Name());
    return {1, 1};
}

// Looks

void DragActionUnfold::OnDraggingStarted()
{
    // An item with something in its container keeps its present look when picked up, while a drop
    // calls SetFolded either way.
    if (!selfItem->HasItemsInsideContainer())
        SetHanging();
}

void DragActionUnfold::SetFolded() { SetLook(true); }
void DragActionUnfold::SetHanging() { SetLook(false); }

void DragActionUnfold::SetLook(bool folded) const
{
    ShowLook(folded);
    if (placementStackable)
        placementStackable->BlockInteraction = !folded;
    ResizeColliders(folded ? *foldedVisual : *hangingVisual);
}

void DragActionUnfold::ShowLook(bool folded) const
{
    // Both visuals are used without a null check, so content must set the two of them.
    hangingVisual->SetActive(!folded);
    foldedVisual->SetActive(folded);
}

// Saving

void DragActionUnfold::Restore(const FoldedData& record)
{
    data = record;
    record.isFolded ? SetFolded() : SetHanging();
}

FoldedData DragActionUnfold::State() const { return {foldedVisual->IsActiveItself()}; }

/// Unknown where the look is that of the loaded record again: a save in between may have stored the other one.
ComponentState DragActionUnfold::IsModified() const
{
    // With no loaded record the answer is Modified, and likewise when a record says folded and the
    // item now hangs.
    return data && data->isFolded == foldedVisual->IsActiveItself() ? ComponentState::Unknown
                                                                    : ComponentState::Modified;
}

} // namespace VidorudIvode
