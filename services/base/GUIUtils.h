#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"

#include <string>

namespace Kivorra::Utils {

/// How the labels of developers' tools look.
struct GUIStyle {
    engine::Color textColor;
    float fontSize = 13;
    bool isBold = false;
};

struct GUIStyles {
    static constexpr GUIStyle label_bold_24{.fontSize = 24, .isBold = true};
};

/// To be called while the tools are drawn: engine::DevGui::OnDraw.
class GUIUtils {
public:
    /// Readable on any ground. The rectangle is in pixels from the top left; the text breaks at its width.
    static void OutlinedLabel(const engine::Rect& rect, const std::string& text, const GUIStyle& style,
                              engine::Color outline);
};

} // namespace Kivorra::Utils
