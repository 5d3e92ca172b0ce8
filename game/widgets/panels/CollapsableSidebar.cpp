/*
 * Slides the panel between positions measured in Started, and adjusts the room's scroll range to
 * match. Expand, Collapse and Hide give SlideTo a fixed target; MakeWay calls SetFrames(true) and
 * leaves it to Update to keep the panel and the range in line with the view. The range is written
 * through SetExtraScroll by Expand, Update and the tween in RestoreScrollBounds, so a state that
 * takes over must first stop the others.
 */
#include "game/widgets/panels/CollapsableSidebar.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/MathHelper.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <algorithm>

using engine::Ease;
using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {

void CollapsableSidebar::Fields(engine::FieldVisitor& f)
{
    f("rectTransform", rectTransform);
    f("canvasRectTransform", canvasRectTransform);
    f("edgeRectTransform", edgeRectTransform);
    f("expandButtonRectTransform", expandButtonRectTransform);
    f("expandButton", expandButton);
    f("collapseButton", collapseButton);
    f("openCloseDuration", openCloseDuration);
    f.Getter("IsExpanded", this, &CollapsableSidebar::IsExpanded);
    f.Method("Expand", this, &CollapsableSidebar::Expand);
    f.Method("Collapse", this, &CollapsableSidebar::Collapse);
    f.Method("Hide", this, &CollapsableSidebar::Hide);
}

void CollapsableSidebar::Started()
{
    const float canvasWidth = canvasRectTransform->Size().x;
    const engine::Vec3 canvas = canvasRectTransform->GetTransform().Position();
    // The canvas position is taken as its centre. In a canvas 1920 wide, with that point 960 left
    // of the edge, this gives -960 + 960 = 0.
    collapsedPosition = {edgeRectTransform->GetTransform().ToLocal(canvas).x + canvasWidth / 2, 0};
    expandedPosition = rectTransform->Position();
    hiddenPosition = {collapsedPosition.x + 2 * expandButtonRectTransform->Size().x, 0};

    // With collapsed at 0 and expanded at -480 in that canvas, the share is 0.25, and a camera
    // view 20 units wide has 5 covered.
    const float coveredShare = (collapsedPosition.x - expandedPosition.x) / canvasWidth;
    coveredWidth = engine::Camera::Main()->View().Width() * coveredShare;
    initialMaxScrollBoundExtraOffset = AreaBoundsManager::Instance()->GetScrollBoundsExtraOffset().y;

    SetSidebarToPosition(hiddenPosition);
    canvasRectTransform->GetObject().SetActive(false);
    SetFrames(false);
}

void CollapsableSidebar::SetSidebarToPosition(Vec2 position) { rectTransform->SetPosition(position); }

void CollapsableSidebar::Expand()
{
    isExpanded = true;
    SetFrames(false);
    // A running reduction would pull the offset back down after it is set here.
    Tween::Cancel(scrollBoundsReduceTweenId);
    SetExtraScroll(coveredWidth);
    ScrollController::Instance()->SetScrollSidebarLimit(true);
    ShowButton(false);
    SlideTo(expandedPosition, Ease::OutCubic);
}

void CollapsableSidebar::Collapse()
{
    isExpanded = false;
    RestoreScrollBounds();
    ShowButton(true);
    SlideTo(collapsedPosition, Ease::InOutCubic);
}

void CollapsableSidebar::MakeWay()
{
    isExpanded = false;
    ScrollController::Instance()->SetScrollSidebarLimit(false);
    Tween::Cancel(scrollBoundsReduceTweenId);
    ShowButton(true);
    SlideTo(PositionBesideRoom(), Ease::InOutCubic);
    SetFrames(true);
}

/// The room may scroll under what is carried, but not back to where the view shows more than the room.
void CollapsableSidebar::Update()
{
    // With the room's end at 10, an initial offset of 1 and the view's edge at 13, the width is 2
    // and the offset 3, so the range ends at 13, just where the view is.
    SetExtraScroll(initialMaxScrollBoundExtraOffset + WidthBeyondRoom());
    // A slide that is still running owns the position until it ends.
    if (Tween::IsRunning(activeTweenId))
        return;
    const float speed = (collapsedPosition.x - expandedPosition.x) / openCloseDuration;
    SetSidebarToPosition(
        MathHelper::MoveTowards(rectTransform->Position(), PositionBesideRoom(), speed * engine::Time::Delta()));
}

float CollapsableSidebar::WidthBeyondRoom() const
{
    const float end = AreaBoundsManager::Instance()->AreaBounds().y + initialMaxScrollBoundExtraOffset;
    return std::max(0.0f, engine::Camera::Main()->View().max.x - end);
}

Vec2 CollapsableSidebar::PositionBesideRoom() const
{
    // The width beyond the room when the offset is coveredWidth and the view is at its limit;
    // there the panel is fully expanded. With 5 covered and an initial offset of 1 it is 4, so 2
    // beyond puts the panel halfway.
    const float mostBeyondRoom = coveredWidth - initialMaxScrollBoundExtraOffset;
    return Lerp(collapsedPosition, expandedPosition, engine::Clamp01(WidthBeyondRoom() / mostBeyondRoom));
}

void CollapsableSidebar::Hide()
{
    isExpanded = false;
    RestoreScrollBounds();
    ShowButton(true);
    SlideTo(hiddenPosition, Ease::InOutCubic).OnComplete([this] { canvasRectTransform->GetObject().SetActive(false); });
}

void CollapsableSidebar::ShowButton(bool expands)
{
    expandButton->GetObject().SetActive(expands);
    collapseButton->GetObject().SetActive(!expands);
}

Tween CollapsableSidebar::SlideTo(Vec2 position, Ease ease)
{
    // One slide runs at a time, and it starts from the present position, so changing direction
    // midway does not jump.
    Tween::Cancel(activeTweenId);
    Tween slide = Tween::Value(*this, rectTransform->Position(), position, openCloseDuration,
                               [this](Vec2 now) { SetSidebarToPosition(now); });
    activeTweenId = slide.Ease(ease);
    return slide;
}

void CollapsableSidebar::RestoreScrollBounds()
{
    SetFrames(false);
    ScrollController::Instance()->SetScrollSidebarLimit(false);
    Tween::Cancel(scrollBoundsReduceTweenId);
    scrollBoundsReduceTweenId = Tween::Value(*this, AreaBoundsManager::Instance()->GetScrollBoundsExtraOffset().y,
                                             initialMaxScrollBoundExtraOffset, openCloseDuration / 2, SetExtraScroll)
                                    .Ease(Ease::OutCubic);
}

void CollapsableSidebar::SetExtraScroll(float units)
{
    AreaBoundsManager::Instance()->SetMaxScrollBoundsExtraOffset(units);
    ScrollController::Instance()->UpdateXBounds();
}

} // namespace VidorudIvode
