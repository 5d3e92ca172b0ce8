/*
 * Estimates whether an item would be seen at a placement, by painting what lies in front onto a
 * small grid and measuring the covered share. The grid lies over the item's place there, or over
 * the face of a person on a seat, and each renderer that counts draws into it. ShowsOnSeat applies
 * the same test to the seat a person already has.
 */
#include "game/placement/LandingView.h"

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/SortingGroup.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/AtRest.h"
#include "game/placement/CellPainter.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <array>
#include <cmath>

using engine::Rect;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr int kAcross = 10; // cells over the larger side of an item
constexpr float kHidden = 0.5f;

class HiddenCells final : public CellPainter {
public:
    // The painted area is a square of 10 by 10 cells, but Share counts just the part within the
    // item. An item of 2 by 1 has cells of 0.2, so 10 columns and 5 rows. The lower limit of 1
    // keeps a very thin item from having no cells, by which Share would divide.
    HiddenCells(const Rect& place, float cellSize)
        : CellPainter({place.min, place.min + Vec2{cellSize, cellSize} * kAcross}, cellSize, kAcross),
          columns(std::clamp(static_cast<int>(std::lround(place.Width() / cellSize)), 1, kAcross)),
          rows(std::clamp(static_cast<int>(std::lround(place.Height() / cellSize)), 1, kAcross))
    {
    }
    float Share() const
    {
        int hidden = 0;
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < columns; ++x)
                hidden += isHidden[static_cast<size_t>(y * kAcross + x)];
        return static_cast<float>(hidden) / static_cast<float>(columns * rows);
    }

private:
    bool IsOpen(size_t cell) const override { return !isHidden[cell]; }
    // A covered cell stays covered, so pictures that overlap each other are counted once.
    void Cover(size_t cell) override { isHidden[cell] = true; }

    int columns, rows; // within the item
    std::array<bool, kAcross * kAcross> isHidden{};
};

/// What belongs to the receiver, such as the front of a box, hides on purpose. What is carried or in flight will go.
bool Counts(const engine::Renderer& renderer, const ItemBase& receiver)
{
    // Things that a person holds are items of their own, so for a person the object tree is
    // checked as well. Things on furniture get no such exemption and can hide a newcomer.
    const auto* item = renderer.GetInParents<ItemBase>();
    const auto* draggable = item ? item->Get<ItemDraggable>() : nullptr;
    return item != &receiver && !(receiver.IsAvatar() && renderer.GetObject().IsUnder(receiver.GetObject())) &&
           !(draggable && (draggable->IsDragging() || draggable->PlacementTargetPos)) &&
           renderer.GetMaskMode() == engine::MaskMode::None && renderer.HidesWhatIsBehind();
}

/// Whoever sits or lies on furniture shows over what belongs to it. Loose things and people before it are soon moved.
bool CountsForSitter(const engine::Object& object, const ItemBase& furniture, LandingView::Hiding hiding)
{
    if (hiding == LandingView::Hiding::Furniture && object.GetInParents<ItemDraggable>())
        return false;
    // The topmost object decides: whatever hangs under a draggable root is ignored, however deep
    // it lies.
    const engine::Object* root = &object;
    while (root->Parent())
        root = root->Parent();
    return !root->Get<ItemDraggable>() && !object.IsUnder(furniture.GetObject());
}

} // namespace

bool LandingView::Shows(PlacementBase& placement, ItemDraggable& item, Hiding hiding)
{
    const engine::Camera* camera = engine::Camera::Main();
    const ItemsContainer* container = placement.GetItemsContainer(item);
    const bool isPerson = item.IsAvatar();
    // With nothing to measure against, the placement is allowed. People are tested on seats alone.
    if (!camera || !container || (isPerson && !placement.Reaction().IsSeat()))
        return true;
    const ItemBase& receiver = *placement.SelfItem();
    const Rect place = isPerson
                           ? AtRest::FaceOnSeat(item, placement)
                           : Rect::At(placement.GetMiddleOf(item),
                                      item.GetBoundsCollider()->GetSizeForItem(item, placement.PlacementRotation()));
    HiddenCells cells(place, std::max(place.Width(), place.Height()) / kAcross);
    // The item may not be in its new place yet, so depth is compared with the container that would
    // hold it, and the item's own pictures are left out.
    for (const engine::Renderer* renderer : engine::DrawList::Known().Find({place, camera->layerMask}))
        if (Counts(*renderer, receiver) && !renderer->GetObject().IsUnder(item.GetObject()) &&
            (!isPerson || CountsForSitter(renderer->GetObject(), receiver, hiding)) &&
            engine::SortingGroup::IsInFront(*renderer, container->GetObject()))
            renderer->Draw(cells);
    // Exactly half covered still passes: 25 of 50 cells is accepted, 26 is not.
    return cells.Share() <= kHidden;
}

bool LandingView::ShowsOnSeat(ItemDraggable& person, Hiding hiding)
{
    const ItemsContainer* container = person.GetParentContainer();
    ItemBase* furniture = container ? container->SelfItem() : nullptr;
    // Placements that lead to another container pass untested, and so does a person who is in no
    // furniture.
    return !furniture || std::ranges::all_of(furniture->GetActionsOfType<PlacementBase>(), [&](PlacementBase* seat) {
        return seat->GetItemsContainer(person) != container || Shows(*seat, person, hiding);
    });
}

} // namespace VidorudIvode
