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

/// Whether masks cut a renderer: not at all, to what lies under one, or to what does not.
ENGINE_ENUM(MaskMode, None = 0, Inside = 1, Outside = 2)

/// Anything that is drawn. Drawn in order of sorting layer, order, depth (greater z first), then
/// of the scene; inside a SortingGroup by the same rule, the group as one.
class Renderer : public Component {
public:
    Renderer();
    ~Renderer() override;
    void Fields(FieldVisitor& f) override;

    int SortingLayer() const { return place.Layer(); } // an index of SortingLayers
    void SetSortingLayer(int layer);
    int Order() const { return place.Order(); }
    void SetOrder(int newOrder);

    /// The thing's own colour, whatever the light. A light of factor f under a tint shows it as
    /// tint + f * (own - tint), its alpha as it is.
    Color GetColor() const { return color; }
    void SetColor(Color own);
    void SetLight(Color tint, float factor);
    /// Parts that glow by themselves have more light than the rest.
    Color LitColor(float addedLight = 0) const { return Lit(color, addedLight); }
    Color Lit(Color own, float addedLight = 0) const; // the same for a part with a colour of its own
    float LightFactor() const { return lightFactor; }

    /// What the light adds to any colour: it does not take part in a material's tints.
    Color Shade() const;

    /// None: pictures as they are, in the colour of the renderer.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* shared);
    /// A copy that nobody else uses, made when first asked for, to change its values.
    Material& OwnMaterial();

    MaskMode GetMaskMode() const { return maskMode; }
    void SetMaskMode(MaskMode mode);

    /// What it covers in its own space, and in the world.
    virtual Rect LocalBounds() const = 0;
    Rect Bounds() const;
    /// Some camera drew it in the last frame.
    bool IsVisible() const;

    /// Gives the painter all triangles, placed in the world. Called only after Redraw, or when
    /// the object has moved.
    virtual void Draw(Painter& painter) const = 0;
    /// What it shows has changed.
    virtual void Redraw();

    /// Draws all renderers below it itself, as parts of its own triangles (a canvas of the
    /// interface). They join no draw list, and their Redraw is its own.
    virtual bool DrawsChildren() const { return false; }
    /// Drawn after all cameras, its triangles placed in pixels of the screen.
    virtual bool IsOnScreen() const { return false; }
    /// Never seen itself: its triangles are where masked renderers are, or are not.
    virtual bool IsMask() const { return false; }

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
    Ref<Material> material;
    std::unique_ptr<Material> ownMaterial;
    int drawSlot = -1;     // its place in the draw list
    Ref<Renderer> drawnBy; // or who draws it
};

} // namespace engine
