#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"
#include "game/core/names/AvatarEnums.h"

#include <string>
#include <vector>

namespace engine {
class SkeletonParts;
}

namespace VidorudIvode {

/// Tells which of the skeleton's part renderers draws a named part of the body.
class SkeletonLayerMapper final : public engine::Component {
public:
    /// -1 for a part that is not listed.
    int GetSkeletonPartIndex(SkeletonPartName part) const;
    /// The renderer of the start slot; null, with a warning, when either slot is unknown.
    engine::SkeletonPart* GetRendererForSlotRange(const std::string& startSlot, const std::string& endSlot) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    struct SkeletonPartRendererData {
        SkeletonPartName skeletonPartName = SkeletonPartName::HairBack;
        std::string startSlotName;
        std::string endSlotName;
        void Fields(engine::FieldVisitor& f);
    };

    engine::Ref<engine::SkeletonParts> separator;
    std::vector<SkeletonPartRendererData> skeletonPartRendererData;
};

} // namespace VidorudIvode
