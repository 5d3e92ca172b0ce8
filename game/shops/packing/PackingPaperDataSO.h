#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Forward.h"
#include "game/core/IdHolderSO.h"

#include <vector>

namespace VidorudIvode {

/// A wrapping paper: the tint of a gift box, and a pattern for each box size.
class PackingPaperDataSO final : public IdHolderSO {
public:
    ENGINE_NESTED_ENUM(Size, Small = 0, Medium = 1, Large = 2)
    static constexpr Size kSizes[] = {Size::Small, Size::Medium, Size::Large};

    struct PatternData {
        PackingPaperDataSO::Size Size = PackingPaperDataSO::Size::Small;
        engine::Ref<engine::Template> VisualPrefab;
        engine::Vec3 Offset; // added to the overlay's local position

        void Fields(engine::FieldVisitor& f);
    };

    engine::Color Color;
    engine::Ref<engine::Template> UnpackParticles;

    /// The first entry for that size, or null.
    const PatternData* GetPatternData(Size size) const;
    /// Logs an error for each size that has no visual.
    void ValidatePatterns() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<PatternData> patterns;
};

/// All wrapping papers. One that is missing here is not restored from a save.
class PackingPaperDataContainerSO final : public IdHoldersContainerSO<PackingPaperDataSO> {};

} // namespace VidorudIvode
