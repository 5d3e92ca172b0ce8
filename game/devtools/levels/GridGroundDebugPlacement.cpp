/*
 * Shows where the floor grid would place the chosen box. FindSpot asks the grid anew on each Draw,
 * so the line follows the box as it moves.
 */
#include "game/devtools/levels/GridGroundDebugPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/devtools/WorldDrawing.h"
#include "game/placement/floor/GridGround.h"

#include <imgui/imgui.h>

using namespace VidorudIvode;
using engine::Vec2;

namespace GridGroundSystem {

void GridGroundDebugPlacement::Fields(engine::FieldVisitor& f)
{
    f("placementMode", placementMode);
    f("col", col);
    f("gridGround", gridGround);
}

std::optional<Vec2> GridGroundDebugPlacement::FindSpot() const
{
    // An assigned grid takes precedence over the shared instance. Until the grid is built there is
    // no spot.
    const GridGround* grid = gridGround ? gridGround.Get() : GridGround::Instance();
    if (!col || !grid || !grid->IsBuilt())
        return std::nullopt;
    const Vec2 position = col->GetTransform().Position().XY();
    if (placementMode == PlacementMode::WithHeight)
        return grid->FindPlacementWithHeight(position, col->GetWidth(true), col->GetHalfHeight(true));
    return grid->FindPlacement(position, col->GetWidth(true));
}

void GridGroundDebugPlacement::Draw()
{
    constexpr float kThickness = 3; // pixels
    const std::optional<Vec2> spot = FindSpot();
    if (!spot)
        return;
    const Vec2 half{col->GetHalfWidth(true), 0};
    // A spot at (4, 2) and a half width of 1.5 give a line from (2.5, 2) to (5.5, 2). Both ends
    // must convert to screen positions, or nothing is drawn.
    if (const auto left = WorldToDevGui(*spot - half), right = WorldToDevGui(*spot + half); left && right)
        ImGui::GetBackgroundDrawList()->AddLine({left->x, left->y}, {right->x, right->y}, IM_COL32_BLACK, kThickness);
}

} // namespace GridGroundSystem
