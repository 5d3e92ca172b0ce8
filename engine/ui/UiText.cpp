/*
 * Marks the UI layout dirty after each new text layout, and prefers a size that respects the
 * rectangle's width when wrapping.
 */
#include "engine/ui/UiText.h"

#include "engine/ui/UiRect.h"

namespace engine {

void UiText::LayOutAnew()
{
    Text::LayOutAnew();
    UiLayout::Note();
}

Rect UiText::Box() const
{
    const auto* rect = Get<UiRect>();
    return rect ? rect->Local() : Rect{};
}

Vec2 UiText::PreferredSize() const { return SizeWithin(Style().wraps ? Box().Width() : 0); }

} // namespace engine
