/*
 * Groups the renderers of a drawing by part type and paints them from a palette. Groups come from
 * content or are filled from object names through AddToList, which keeps a renderer from being
 * added twice. SetPaint then asks the palette for a main and a highlight material per group.
 */
#include "game/home/paint/PaintableSurface.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/AutoSerializerItems.h"

#include <algorithm>

using engine::Ref;
using engine::Renderer;

namespace VidorudIvode::HomeCustomization {

namespace {

void SetMaterial(const std::vector<Ref<Renderer>>& renderers, engine::Material* material)
{
    for (const Ref<Renderer>& renderer : renderers)
        if (renderer && material)
            renderer->SetMaterial(material);
}

} // namespace

void PaintableSurface::Fields(engine::FieldVisitor& f)
{
    f("PartType", PartType);
    f("ChangeablePartsMain", ChangeablePartsMain);
    f("ChangeablePartsHighlights", ChangeablePartsHighlights);
}

void PaintableSurfaces::AddToList(PaintablePartType partType, Renderer& renderer, bool isHighlight)
{
    // The search covers every group and both lists, so a renderer listed under one part type is
    // not added under another.
    if (std::ranges::count(Renderers(), &renderer) > 0)
        return;
    const auto known = std::ranges::find(groups, partType, &PaintableSurface::PartType);
    PaintableSurface& group = known != groups.end() ? *known : groups.emplace_back();
    // A new group starts out as Base, so its type has to be set here; for a known group this
    // changes nothing.
    group.PartType = partType;
    (isHighlight ? group.ChangeablePartsHighlights : group.ChangeablePartsMain).emplace_back(renderer);
}

void PaintableSurfaces::AddByName(const engine::Object& root)
{
    for (const Ref<engine::SpriteRenderer>& sprite :
         AutoSerializerItems::GetAllComponents<engine::SpriteRenderer>(root)) {
        // The text before the first hyphen names the part type, or the whole name if there is no
        // hyphen. "Secondary-legs-highlight" goes to the highlights of Secondary, while
        // "BaseHighlight" is a part type of its own and goes to its main list. Other names are
        // skipped.
        const std::string_view name = sprite->Name();
        if (const auto partType = engine::FromName<PaintablePartType>(name.substr(0, name.find('-'))))
            AddToList(*partType, *sprite, name.ends_with("-highlight"));
    }
}

void PaintableSurfaces::SetPaint(const ColorPalette& palette) const
{
    for (const PaintableSurface& group : groups)
        if (group.PartType != PaintablePartType::NonPaintable) {
            SetMaterial(group.ChangeablePartsMain, palette.GetColorByType(group.PartType));
            SetMaterial(group.ChangeablePartsHighlights, palette.GetHighlightColorByType(group.PartType));
        }
}

std::vector<Renderer*> PaintableSurfaces::Renderers() const
{
    // Goes group by group, main parts before highlights, and leaves out empty references.
    std::vector<Renderer*> all;
    for (const PaintableSurface& group : groups)
        for (const auto* list : {&group.ChangeablePartsMain, &group.ChangeablePartsHighlights})
            for (const Ref<Renderer>& renderer : *list)
                if (renderer)
                    all.push_back(renderer.Get());
    return all;
}

} // namespace VidorudIvode::HomeCustomization
