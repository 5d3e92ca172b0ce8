/*
 * Turns the triangles that ImGui prepared into calls to the engine's Painter. For each command,
 * Draw sets up a clip area and DrawCommand converts the vertices and indices, flipping y on the
 * way. The draw data must exist by then, so ImGui::Render has to run before the first Draw.
 */
#include "engine/devgui/DevGuiLayer.h"

#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/ui/ScopedPainter.h"

#include <imgui/imgui.h>

#include <algorithm>
#include <array>

namespace engine {

namespace {

/// ImGui's y axis points down.
Vec2 FromGui(float x, float y) { return {x, Screen::Size().y - y}; }

DrawScope ScopeOf(const ImVec4& clip)
{
    // The clip holds left, top, right and bottom in x, y, z and w. The corners run from bottom
    // left counterclockwise, once y points up.
    DrawScope scope;
    scope.KeepInside(
        std::array{FromGui(clip.x, clip.w), FromGui(clip.z, clip.w), FromGui(clip.z, clip.y), FromGui(clip.x, clip.y)});
    return scope;
}

void DrawCommand(const ImDrawList& list, const ImDrawCmd& command, Painter& painter)
{
    const std::span all(list.IdxBuffer.Data + command.IdxOffset, command.ElemCount);
    if (all.empty())
        return;
    // Commands share one vertex list, so only the used range is copied and the indices are
    // shifted: 100 to 103 become 0 to 3. An empty command has to leave earlier, as minmax needs an
    // element.
    const auto [first, last] = std::ranges::minmax(all); // vertex range of this command
    std::vector<Vertex> corners;
    for (int i = first; i <= last; ++i) {
        const ImDrawVert& corner = list.VtxBuffer[i];
        corners.push_back({FromGui(corner.pos.x, corner.pos.y), {corner.uv.x, corner.uv.y}, corner.col});
    }
    std::vector<uint16_t> indices;
    for (const ImDrawIdx index : all)
        indices.push_back(static_cast<uint16_t>(index - first));
    painter.Triangles(*static_cast<const Texture*>(command.GetTexID()), corners, indices);
}

} // namespace

// The highest order an int16_t can hold.
void DevGuiLayer::Created() { SetOrder(std::numeric_limits<int16_t>::max()); }

Rect DevGuiLayer::LocalBounds() const { return {{}, Screen::Size()}; }

void DevGuiLayer::Draw(Painter& painter) const
{
    const ImDrawData& drawn = *ImGui::GetDrawData();
    for (int i = 0; i < drawn.CmdListsCount; ++i) { // CmdLists is a plain array or ImGui's vector, by version
        const ImDrawList& list = *drawn.CmdLists[i];
        for (const ImDrawCmd& command : list.CmdBuffer) {
            const DrawScope scope = ScopeOf(command.ClipRect);
            ScopedPainter clipped(painter, scope);
            DrawCommand(list, command, clipped);
        }
    }
}

} // namespace engine
