#include "engine/render/Renderer.h"

#include "engine/reflection/Fields.h"
#include "engine/render/DrawList.h"
#include "engine/render/SortingLayers.h"

#include <algorithm>

namespace engine {

void Renderer::Fields(FieldVisitor& f)
{
    f("sortingLayer", sortingLayer);
    f("order", order);
    f("color", color);
    f("maskMode", maskMode);
    f.Getter("IsVisible", this, &Renderer::IsVisible);
}

void Renderer::SetSortingLayer(int layer)
{
    sortingLayer = SortingLayers::Name(layer);
    layerIndex = layer;
    Redraw();
}

void Renderer::SetOrder(int newOrder)
{
    order = newOrder;
    Redraw();
}

void Renderer::SetColor(Color own)
{
    color = own;
    Redraw();
}

void Renderer::SetLight(Color tint, float factor)
{
    lightTint = tint;
    lightFactor = factor;
    Redraw();
}

Color Renderer::LitColor(float addedLight) const
{
    return Lerp(lightTint, color, Clamp01(lightFactor + addedLight)).WithAlpha(color.a);
}

void Renderer::SetMaskMode(MaskMode mode)
{
    maskMode = mode;
    Redraw();
}

Rect Renderer::Bounds() const
{
    const Rect local = LocalBounds();
    const Affine& world = GetTransform().World();
    Rect bounds = Rect::Empty();
    if (!local.IsEmpty())
        for (const Vec2 corner : {local.min, Vec2{local.max.x, local.min.y}, local.max, Vec2{local.min.x, local.max.y}})
            bounds.Include(world.Point(corner));
    return bounds;
}

bool Renderer::IsVisible() const
{
    if (const Renderer* around = drawnBy.Get())
        return IsOn() && around->IsVisible();
    return drawSlot >= 0 && DrawList::Known().WasSeen(*this);
}

void Renderer::Redraw()
{
    if (Renderer* around = drawnBy.Get())
        around->Redraw();
    else if (drawSlot >= 0)
        DrawList::Known().Change(*this);
}

void Renderer::SwitchedOn()
{
    layerIndex = SortingLayers::Index(sortingLayer);
    for (const Object* at = &GetObject(); at && !drawnBy; at = at->Parent())
        for (Component* component : at->Components())
            if (auto* other = component->As<Renderer>(); other && other != this && other->DrawsChildren())
                drawnBy = other;
    if (!drawnBy)
        DrawList::Known().Join(*this);
    else
        drawnBy->Redraw();
}

void Renderer::SwitchedOff()
{
    if (drawSlot >= 0)
        DrawList::Known().Leave(*this);
    else if (drawnBy)
        drawnBy->Redraw();
    drawnBy = nullptr;
}

void Renderer::Moved() { Redraw(); }

} // namespace engine
