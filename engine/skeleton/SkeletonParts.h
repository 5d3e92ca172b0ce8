#pragma once

#include "engine/render/Renderer.h"
#include "engine/skeleton/Forward.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Draws a contiguous range of a skeleton's slots as a separate renderer.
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

/// Splits the Skeleton on the same object into parts, so that other renderers can be sorted between them. Each part is
/// a child object that may have its own order or sorting group.
class SkeletonParts final : public Component {
public:
    void Fields(FieldVisitor& f) override;

    /// Back to front; one more than there are cuts.
    const std::vector<Ref<SkeletonPart>>& Parts() const { return parts; }
    /// Sets the slots at which a new part begins, and recreates all parts.
    void SetCuts(std::vector<std::string> slots);
    /// The part that draws a slot, or null.
    SkeletonPart* PartOf(std::string_view slot) const;

    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    static constexpr int kOrderStep = 5; // gap between the parts' sorting orders

    void Make(Skeleton& of);

    std::vector<std::string> cuts;
    std::vector<Ref<SkeletonPart>> parts;
};

} // namespace engine
