/*
 * Draws outlined text by layering: four copies in the outline color, each shifted one pixel
 * sideways or vertically, then the text itself on top. The order matters, as later draws cover
 * earlier ones. Bold doubles every copy, so one bold label takes ten AddText calls.
 */
#include "services/base/GUIUtils.h"

#include <imgui/imgui.h>

namespace Kivorra::Utils {

namespace {

void Label(const engine::Rect& rect, engine::Vec2 shift, const std::string& text, const GUIStyle& style,
           engine::Color color)
{
    const engine::Vec2 at = rect.min + shift;
    // Wraps at the rectangle's width, but its height doesn't clip the text.
    const auto write = [&](float x) {
        ImGui::GetForegroundDrawList()->AddText(ImGui::GetFont(), style.fontSize, {x, at.y}, color.Packed(),
                                                text.data(), text.data() + text.size(), rect.Width());
    };
    write(at.x);
    if (style.isBold) // fake bold: ImGui has only one font
        write(at.x + 1);
}

} // namespace

void GUIUtils::OutlinedLabel(const engine::Rect& rect, const std::string& text, const GUIStyle& style,
                             engine::Color outline)
{
    for (const engine::Vec2 shift : {engine::Vec2{-1, 0}, {1, 0}, {0, 1}, {0, -1}})
        Label(rect, shift, text, style, outline);
    Label(rect, {}, text, style, style.textColor);
}

} // namespace Kivorra::Utils
