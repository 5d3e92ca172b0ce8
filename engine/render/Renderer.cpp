/*
 * Holds what renderers share: colour, light, material, mask mode and place in the drawing order. A
 * renderer is either in the DrawList, with a slot of its own, or drawn by another renderer at or
 * above its object, kept in `drawnBy`. Setters end in Redraw, which passes the change to whichever
 * of the two applies. SwitchedOn picks between them, and TreeChanged picks again when the drawer
 * is a different one.
 */
#include "engine/render/Renderer.h"

#include "engine/reflection/Fields.h"
#include "engine/render/DrawList.h"
#include "engine/render/Material.h"

#include <algorithm>

namespace engine {

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

void Renderer::Fields(FieldVisitor& f)
{
    place.Fields(f);
    f("color", color);
    f("maskMode", maskMode);
    f("isSeenThrough", isSeenThrough);
    f("material", material);
    f.Getter("IsVisible", this, &Renderer::IsVisible);
}

void Renderer::SetSortingLayer(int layer)
{
    place.SetLayer(layer);
    Redraw();
}

void Renderer::SetOrder(int newOrder)
{
    place.SetOrder(newOrder);
    Redraw();
}

void Renderer::SetColor(Color own)
{
    color = own;
    Redraw();
}

void Renderer::SetLight(Color tint, float factor)
{
    // Setting the same light again costs no redraw.
    if (tint == lightTint && factor == lightFactor)
        return;
    lightTint = tint;
    lightFactor = factor;
    Redraw();
}

// At a total light of 1 the colour is its own, at 0 it is the tint; a factor of 0.4 with 0.3 added
// takes 70% of its own. The alpha does not change.
Color Renderer::Lit(Color own, float addedLight) const
{
    return Lerp(lightTint, own, Clamp01(lightFactor + addedLight)).WithAlpha(own.a);
}

Color Renderer::Shade() const { return Lerp(lightTint, kClear, lightFactor); }

void Renderer::SetMaterial(Material* shared)
{
    // Unsubscribing first keeps a single subscription when the same material is set again, as
    // SwitchedOn does.
    if (material)
        material->OnChanged.Remove(this, &Renderer::Redraw);
    material = shared;
    if (material)
        material->OnChanged.Add(this, &Renderer::Redraw);
    Redraw();
}

Material& Renderer::OwnMaterial()
{
    // A material of its own that has since been replaced by a shared one does not count, so a new
    // copy is made of the current one.
    if (!ownMaterial || material != ownMaterial.get()) {
        auto copy = material ? CopyAsset(*material) : std::make_unique<Material>();
        copy->isOwn = true;
        SetMaterial(copy.get());
        ownMaterial = std::move(copy);
    }
    return *ownMaterial;
}

void Renderer::SetMaskMode(MaskMode mode)
{
    maskMode = mode;
    Redraw();
}

Rect Renderer::Bounds() const
{
    const Rect local = LocalBounds();
    if (local.IsEmpty())
        return local;
    const Affine& world = GetTransform().World();
    const Vec2 size = local.Size(), x = world.xAxis.XY() * size.x, y = world.yAxis.XY() * size.y;
    // The upright box around the turned one: 2 by 1 turned by 90 degrees has the axes (0, 2) and
    // (-1, 0), thus width 1 and height 2.
    return Rect::At(world.Point(local.Center()), {std::abs(x.x) + std::abs(y.x), std::abs(x.y) + std::abs(y.y)});
}

bool Renderer::IsVisible() const
{
    if (const Renderer* around = drawnBy.Get())
        return IsOn() && around->IsVisible();
    return drawSlot >= 0 && DrawList::Known().WasSeen(*this);
}

void Renderer::Redraw()
{
    // Climbs from drawer to drawer up to the one with the slot. A renderer with neither does
    // nothing.
    if (Renderer* around = drawnBy.Get())
        around->Redraw();
    else if (drawSlot >= 0)
        DrawList::Known().Change(*this);
}

Renderer* Renderer::FindDrawer() const
{
    // Starts at its own object, so another component beside this one can be the drawer; otherwise
    // the nearest ancestor wins.
    for (const Object* at = &GetObject(); at; at = at->Parent())
        for (Component* component : at->Components())
            if (auto* other = component->As<Renderer>(); other && other != this && other->DrawsChildren())
                return other;
    return nullptr;
}

void Renderer::SwitchedOn()
{
    place.FindLayer();
    // In a clone the pointer still leads to the original's own material, and OwnMaterial replaces
    // it with a copy.
    if (material && material->isOwn)
        OwnMaterial();
    SetMaterial(material.Get());
    drawnBy = FindDrawer();
    if (drawnBy)
        drawnBy->Redraw();
    else
        DrawList::Known().Join(*this);
}

void Renderer::SwitchedOff()
{
    if (drawSlot >= 0)
        DrawList::Known().Leave(*this);
    else
        Redraw();
    // Cleared last, because Redraw needs it to tell the drawer.
    drawnBy = nullptr;
}

void Renderer::Moved() { Redraw(); }

void Renderer::TreeChanged()
{
    if (FindDrawer() != drawnBy.Get()) {
        // The qualified calls run only this class's part, not the overrides of derived classes.
        Renderer::SwitchedOff();
        Renderer::SwitchedOn();
    } else if (drawSlot >= 0) {
        DrawList::Known().Regroup(*this);
    } else {
        Redraw();
    }
}

} // namespace engine
