/*
 * Draws UI trees and finds what lies under a screen pixel, walking the object tree for both.
 * Switched-on root canvases register in a shared list; All() sorts a copy of it from back to
 * front, and AllUnder() collects hits in that order and reverses them. While drawing, each object
 * narrows the scope it was given by its group's alpha and its clip area, and passes the result to
 * its children. On-screen roots are resized with the screen by FillScreen().
 */
#include "engine/ui/Canvas.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ClipArea.h"
#include "engine/ui/ScopedPainter.h"
#include "engine/ui/UiGraphic.h"
#include "engine/ui/UiLayout.h"
#include "engine/ui/UiRect.h"

#include <algorithm>
#include <tuple>

namespace engine {

namespace {

PerRun<std::vector<Ref<Canvas>>> canvases;

/// The object's component of that type if it is on, else null.
template <class T>
const T* ActiveOn(const Object& object)
{
    const T* found = object.Get<T>();
    return found && found->IsOn() ? found : nullptr;
}

/// Appends the touchable objects at the pixel, in draw order.
void CollectUnder(Object& object, Vec2 pixel, bool takesTouches, std::vector<Object*>& found)
{
    if (!object.IsActive())
        return;
    // A group can only switch touches off: below one that lets them through, an inner group cannot
    // catch them again.
    if (const auto* group = ActiveOn<CanvasGroup>(object))
        takesTouches = takesTouches && group->BlocksTouches();
    const auto* rect = object.Get<UiRect>();
    const bool isInside = rect && rect->ContainsScreenPoint(pixel);
    if (const auto* graphic = ActiveOn<UiGraphic>(object); graphic && graphic->TakesTouches())
        if (isInside && takesTouches)
            found.push_back(&object);
    // Children may lie outside their parent, so a miss still searches them, unless a clip area
    // hides what is outside.
    if (isInside || !ActiveOn<ClipArea>(object))
        for (Object* child : object.Children())
            CollectUnder(*child, pixel, takesTouches, found);
}

DrawScope Within(const DrawScope& outer, const CanvasGroup* group, const ClipArea* clip)
{
    DrawScope scope = outer;
    if (group)
        scope.alpha *= group->Alpha();
    if (const auto* rect = clip ? clip->Get<UiRect>() : nullptr) {
        const auto corners = rect->WorldCorners();
        scope.KeepInside(std::array{corners[0].XY(), corners[1].XY(), corners[2].XY(), corners[3].XY()});
    }
    return scope;
}

} // namespace

void Canvas::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("inWorld", inWorld);
}

void Canvas::Created()
{
    // FillScreen() and LocalBounds() use the rect without a check.
    if (!Get<UiRect>())
        GetObject().Add<UiRect>();
    FillScreen(Screen::Size());
    Screen::OnResized().Add(this, &Canvas::FillScreen);
}

void Canvas::SwitchedOn()
{
    Renderer::SwitchedOn();
    // A nested canvas is already searched through its root; listing it too would report its
    // objects twice.
    if (!IsNested())
        canvases->emplace_back(this);
    UiLayout::Note();
}

void Canvas::SwitchedOff()
{
    Renderer::SwitchedOff();
    std::erase(*canvases, Ref<Canvas>(this));
}

bool Canvas::IsNested() const
{
    // Starts at the parent, as a search from this object would find the canvas itself.
    const Object* around = GetObject().Parent();
    return around && around->GetInParents<Canvas>();
}

void Canvas::FillScreen(Vec2 pixels)
{
    if (inWorld || IsNested())
        return;
    GetTransform().IgnoreParent(); // which may be something that is held, and tilted
    const float scale = Screen::InterfaceScale();
    UiRect& rect = *Get<UiRect>();
    // At scale 2, a screen 2160 high gives a rect of 1080, which the local scale enlarges to 2160
    // again.
    rect.SetSize(pixels / scale);
    rect.GetTransform().SetLocalScale({scale, scale, 1});
    // The position is that of the pivot: 0.5 of a width of 1920 is 960.
    rect.GetTransform().SetPosition(pixels * rect.Pivot());
}

std::vector<Ref<Canvas>> Canvas::All()
{
    std::vector<Ref<Canvas>> all = *canvases;
    // false sorts before true, so canvases in the world come before those on the screen, whatever
    // their layer. Ties are settled by the order of their objects.
    const auto place = [](const Ref<Canvas>& c) { return std::tuple(c->IsOnScreen(), c->SortingLayer(), c->Order()); };
    std::ranges::sort(all, [&](const Ref<Canvas>& a, const Ref<Canvas>& b) {
        return place(a) != place(b) ? place(a) < place(b) : a->GetObject().ComesBefore(b->GetObject());
    });
    return all;
}

std::vector<Object*> Canvas::AllUnder(Vec2 pixel)
{
    std::vector<Object*> found;
    for (const Ref<Canvas>& canvas : All())
        CollectUnder(canvas->GetObject(), pixel, true, found);
    std::ranges::reverse(found);
    return found;
}

Object* Canvas::Under(Vec2 pixel)
{
    const auto all = AllUnder(pixel);
    return all.empty() ? nullptr : all.front();
}

Vec2 Canvas::ScreenToWorld(const Object& object, Vec2 pixel)
{
    const auto* canvas = object.GetInParents<Canvas>();
    const Camera* camera = canvas && canvas->inWorld ? Camera::Main() : nullptr;
    return camera ? camera->ScreenToWorld(pixel).XY() : pixel;
}

void Canvas::RedrawAround(const Object& object)
{
    if (auto* canvas = object.GetInParents<Canvas>())
        canvas->Redraw();
}

Rect Canvas::LocalBounds() const { return Get<UiRect>()->Local(); }

void Canvas::Draw(Painter& painter) const { DrawObject(GetObject(), painter, {}); }

void Canvas::DrawObject(const Object& object, Painter& painter, const DrawScope& outer)
{
    if (!object.IsActive())
        return;
    const DrawScope scope = Within(outer, ActiveOn<CanvasGroup>(object), ActiveOn<ClipArea>(object));
    ScopedPainter scoped(painter, scope);
    Painter& inScope = scope.IsPlain() ? painter : scoped;
    // Renderers that draw their children are left out: this canvas sits on the first object, and
    // drawing it here would recurse without end.
    for (Component* component : object.Components())
        if (const auto* renderer = component->As<Renderer>();
            renderer && renderer->IsOn() && !renderer->DrawsChildren())
            renderer->Draw(inScope);
    // Children get the original painter, since scope already contains everything from above;
    // inScope would apply it twice.
    for (const Object* child : object.Children())
        DrawObject(*child, painter, scope);
}

} // namespace engine
