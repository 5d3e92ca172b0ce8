#pragma once

#include "engine/render/Renderer.h"
#include "engine/skeleton/Forward.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Some slots of a skeleton, next to each other in its order, drawn as a thing of their own.
class SkeletonPart final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;

private:
    friend class SkeletonParts;
    Ref<Skeleton> skeleton;
    int from = 0;
    int to = 0;
};

/// Has a skeleton drawn in parts, so that other things can stand between them. Each is a child
/// object, which may get its own order or sorting group. Beside the skeleton.
class SkeletonParts final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    /// The rearmost first; one more than there are cuts.
    const std::vector<Ref<SkeletonPart>>& Parts() const { return parts; }
    /// The slots with which a new part begins. All parts are made anew.
    void SetCuts(std::vector<std::string> slots);
    /// The part that draws a slot, or none.
    SkeletonPart* PartOf(std::string_view slot) const;

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    void Make(Skeleton& of);

    std::vector<std::string> cuts;
    int orderStep = 5; // leaves room between the parts
    std::vector<Ref<SkeletonPart>> parts;
};

} // namespace engine
