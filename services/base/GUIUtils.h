#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"

#include <string>

namespace Kivorra::Utils {

/// Label style for developer overlays.
struct GUIStyle {
    engine::Color textColor;
    float fontSize = 13;
    bool isBold = false;
};

struct GUIStyles {
    static constexpr GUIStyle label_bold_24{.fontSize = 24, .isBold = true};
};

/// Call these only from engine::DevGui::OnDraw.
class GUIUtils {
public:
    /// Outlined text, readable on any background. `rect` is in pixels from the top left; the text wraps to it.
    static void OutlinedLabel(const engine::Rect& rect, const std::string& text, const GUIStyle& style,
                              engine::Color outline);
};

} // namespace Kivorra::Utils
