#pragma once

#include "engine/core/Color.h"
#include "engine/core/Rect.h"
#include "engine/reflection/Enum.h"
#include "engine/render/SortingPlace.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {

class Material;
class Painter;

/// Whether a renderer is drawn everywhere, only inside masks, or only outside them.
ENGINE_ENUM(MaskMode, None = 0, Inside = 1, Outside = 2)

/// Base of everything that is drawn. Sorted by sorting layer, order, depth (greater z first), then scene order. A
/// SortingGroup sorts as one unit, and its members by the same rule.
class Renderer : public Component {
public:
    Renderer();
    ~Renderer() override;
    void Fields(FieldVisitor& f) override;

    int SortingLayer() const { return place.Layer(); } // an index of SortingLayers
    void SetSortingLayer(int layer);
    int Order() const { return place.Order(); }
    void SetOrder(int newOrder);

    /// The unlit colour. With a light tint and factor f, the drawn colour is tint + f * (own - tint); alpha is
    /// unchanged.
    Color GetColor() const { return color; }
    void SetColor(Color own);
    void SetLight(Color tint, float factor);
    /// The colour with lighting applied. `addedLight` is for parts that glow.
    Color LitColor(float addedLight = 0) const { return Lit(color, addedLight); }
    Color Lit(Color own, float addedLight = 0) const; // applies the lighting to any colour
    float LightFactor() const { return lightFactor; }

    /// The additive part of the lighting, which material tints do not affect.
    Color Shade() const;

    /// May be null: sprites are then only tinted with the renderer's colour.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* shared);
    /// This renderer's private copy of the material, created on first use. Safe to modify.
    Material& OwnMaterial();

    MaskMode GetMaskMode() const { return maskMode; }
    void SetMaskMode(MaskMode mode);

    /// Bounding box in local space and in world space.
    virtual Rect LocalBounds() const = 0;
    Rect Bounds() const;
    /// True if it was in view in the last frame.
    bool IsVisible() const;

    /// Emits all triangles in world space.
    /// The result is cached: this is called again only after Redraw or a move.
    virtual void Draw(Painter& painter) const = 0;
    /// Marks the cached triangles as dirty.
    virtual void Redraw();

    /// True if it draws the renderers below it as part of its own mesh, as a UI canvas does. Those stay out of the draw
    /// list and forward Redraw to this renderer.
    virtual bool DrawsChildren() const { return false; }
    /// True if it is drawn after all cameras, in screen pixels.
    virtual bool IsOnScreen() const { return false; }
    /// True if it is invisible and only defines the mask area for other renderers.
    virtual bool IsMask() const { return false; }
    /// False for particles, and for nets that content marks `isSeenThrough`: what is behind them still counts as in
    /// view, and takes its touches.
    virtual bool HidesWhatIsBehind() const { return !isSeenThrough; }

    void SwitchedOn() override;
    void SwitchedOff() override;
    void Moved() override;
    void TreeChanged() override;

private:
    friend class DrawList;

    Renderer* FindDrawer() const;

    SortingPlace place;
    Color color;
    Color lightTint = kWhite;
    float lightFactor = 1;
    MaskMode maskMode = MaskMode::None;
    bool isSeenThrough = false;
    Ref<Material> material;
    std::unique_ptr<Material> ownMaterial;
    int drawSlot = -1;     // index in the DrawList, or -1
    Ref<Renderer> drawnBy; // the ancestor that draws it instead, if any
};

} // namespace engine
