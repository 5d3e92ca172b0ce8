#pragma once

#include "engine/core/Rect.h"
#include "engine/skeleton/Affine2.h"

#include <optional>
#include <string>
#include <vector>

namespace content {

/// One top-level element of a cut: one picture on one slot.
struct CutLayer {
    std::string id; // the picture's name: its key in the skin, then its colour tag
    std::string key;
    std::string slot;
    int line = 0;
    std::string shapes;     // SVG, in the space of the slot's bone
    engine::Affine2 layout; // where it lies in the drawing, and so in the icon; in world units, y up
    bool isInIcon = true;
    std::optional<engine::Rect> printArea; // set for a <rect>, which only marks where a print goes
};

/// A top-level <polygon>: what is worn under the item is not drawn beyond it.
struct CutEdge {
    std::string slot;
    std::vector<engine::Vec2> outline; // in the space of the slot's bone, in world units
    int line = 0;
};

/// The drawing of a garment, a hairpiece or a part of the face. docs/outfits.md tells how one is drawn.
class Cut {
public:
    /// World units per SVG unit.
    static constexpr float kUnit = 0.03f;

    explicit Cut(const std::string& svg); // throws SvgError

    const std::vector<CutLayer>& Layers() const { return layers; }
    const std::vector<CutEdge>& Edges() const { return edges; }
    /// A complete SVG of one layer, with the bone at its origin.
    std::string Draw(const CutLayer& layer) const;
    /// The same with a pattern, which shows where the layer is white. `tile` is an SVG that repeats, and continues from
    /// layer to layer.
    std::string DrawPattern(const CutLayer& layer, const std::string& tile) const;

private:
    std::string definitions;
    std::vector<CutLayer> layers;
    std::vector<CutEdge> edges;
};

} // namespace content
