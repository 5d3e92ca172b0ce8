#pragma once

#include "engine/skeleton/Affine2.h"
#include "tools/content/Picture.h"
#include "tools/content/animation/AnimationRow.h"
#include "tools/content/wardrobe/Cut.h"

#include <map>
#include <optional>

namespace content {

/// Draws the pose panel's pictures: wardrobe/figures/PoseFigure.svg in an animation's pose, or its face alone for
/// an emotion. The figure is written like a cut whose slots are bones.
class PoseIcons {
public:
    PoseIcons(const std::vector<Source>& sources, Faults& faults);

    /// Empty for a row that names an "Icon", is hidden, or has no pose, and if there is no figure.
    std::optional<Picture> Draw(const AnimationRow& row) const;

private:
    struct Bone {
        std::string parent;
        engine::Vec2 position;
        float rotation = 0;
    };
    using Values = std::map<std::string, float, std::less<>>; // by column

    void ReadBones(const Source& skeleton, Faults& faults);
    void ReadFaces(const Source& part, const std::vector<Source>& sources, Faults& faults);
    engine::Affine2 Place(const std::string& bone, const Values& pose) const;
    std::string Shapes(const CutLayer& layer, const AnimationRow& row) const;

    std::optional<Cut> figure;
    std::map<std::string, Bone> bones;
    std::map<std::string, std::string> faces; // shapes, by the name of the emotion's skin
};

} // namespace content
