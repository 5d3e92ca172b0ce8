#pragma once

#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiRect.h"
#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

/// A panel that slides in from the right. While it is open, the room's scroll range grows by the width that it covers.
/// It starts hidden: activate its canvas before showing it.
class CollapsableSidebar final : public MonoSingleton<CollapsableSidebar> {
public:
    // These can be called in any state and order.
    void Expand();
    void Collapse(); // only its button stays in view
    /// While something is carried: the view stands still, and the panel covers only what is beyond the room.
    void MakeWay();
    void Hide();
    bool IsExpanded() const { return isExpanded; }
    /// Of the room, in world units, while it is expanded.
    float CoveredWidth() const { return coveredWidth; }
    /// By which the view shows more than the room. Zero unless the panel is open, or covers it while making way.
    float WidthBeyondRoom() const;
    void SetSidebarToPosition(engine::Vec2 position);

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    void ShowButton(bool expands);
    engine::Tween SlideTo(engine::Vec2 position, engine::Ease ease);
    void RestoreScrollBounds();
    static void SetExtraScroll(float units);
    engine::Vec2 PositionBesideRoom() const;

    engine::Ref<engine::UiRect> rectTransform; // authored at its expanded position
    engine::Ref<engine::UiRect> canvasRectTransform;
    engine::Ref<engine::UiRect> edgeRectTransform; // at the edge of the screen
    engine::Ref<engine::UiRect> expandButtonRectTransform;
    engine::Ref<engine::Button> expandButton;
    engine::Ref<engine::Button> collapseButton;
    float openCloseDuration = 0;

    engine::Vec2 collapsedPosition;
    engine::Vec2 expandedPosition;
    engine::Vec2 hiddenPosition;
    int activeTweenId = -1;
    float coveredWidth = 0;
    float initialMaxScrollBoundExtraOffset = 0;
    int scrollBoundsReduceTweenId = -1;
    bool isExpanded = false;
};

} // namespace VidorudIvode
