/*
 * Exposes a wrapping paper's color, particles and patterns to the field visitor and finds a
 * pattern by box size. The validation asks through the same lookup as other callers, so it judges
 * the very entry they would get.
 */
#include "game/shops/packing/PackingPaperDataSO.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Template.h"

#include <algorithm>

namespace VidorudIvode {

void PackingPaperDataSO::PatternData::Fields(engine::FieldVisitor& f)
{
    f("Size", Size);
    f("VisualPrefab", VisualPrefab);
    f("Offset", Offset);
}

void PackingPaperDataSO::Fields(engine::FieldVisitor& f)
{
    IdHolderSO::Fields(f);
    f("Color", Color);
    f("UnpackParticles", UnpackParticles);
    f("patterns", patterns);
}

const PackingPaperDataSO::PatternData* PackingPaperDataSO::GetPatternData(Size size) const
{
    const auto found = std::ranges::find(patterns, size, &PatternData::Size);
    // The pointer leads into the patterns vector, so it holds only until that vector changes.
    return found == patterns.end() ? nullptr : &*found;
}

void PackingPaperDataSO::ValidatePatterns() const
{
    // A later duplicate cannot make up for a first entry without a prefab, since the lookup stops
    // at the first.
    for (const Size size : kSizes)
        if (const PatternData* pattern = GetPatternData(size); !pattern || !pattern->VisualPrefab)
            engine::LogError("Pattern data is not defined for size: {}", engine::NameOf(size));
}

} // namespace VidorudIvode
