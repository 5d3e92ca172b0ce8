#include "game/placement/LandingView.h"

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/SortingGroup.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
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
    void Cover(size_t cell) override { isHidden[cell] = true; }

    int columns, rows; // within the item
    std::array<bool, kAcross * kAcross> isHidden{};
};

/// What belongs to the receiver, such as the front of a box, hides on purpose. What is carried or in flight will go.
bool Counts(const engine::Renderer& renderer, const ItemBase& receiver)
{
    const auto* item = renderer.GetInParents<ItemBase>();
    const auto* draggable = item ? item->Get<ItemDraggable>() : nullptr;
    return item != &receiver && !(receiver.IsAvatar() && renderer.GetObject().IsUnder(receiver.GetObject())) &&
           !(draggable && (draggable->IsDragging() || draggable->PlacementTargetPos)) &&
           renderer.GetMaskMode() == engine::MaskMode::None && renderer.HidesWhatIsBehind();
}

} // namespace

bool LandingView::Shows(const PlacementBase& placement, ItemDraggable& item)
{
    const engine::Camera* camera = engine::Camera::Main();
    const ItemsContainer* container = placement.GetItemsContainer(item);
    if (!camera || !container)
        return true;
    const Vec2 size = item.GetBoundsCollider()->GetSizeForItem(item, placement.PlacementRotation());
    const Rect place = Rect::At(placement.GetMiddleOf(item), size);
    HiddenCells cells(place, std::max(size.x, size.y) / kAcross);
    for (const engine::Renderer* renderer : engine::DrawList::Known().Find({place, camera->layerMask}))
        if (Counts(*renderer, *placement.SelfItem()) && !renderer->GetObject().IsUnder(item.GetObject()) &&
            engine::SortingGroup::IsInFront(*renderer, container->GetObject()))
            renderer->Draw(cells);
    return cells.Share() <= kHidden;
}

} // namespace VidorudIvode
