/*
 * Finds which part renderer of a split skeleton draws a given part of the body. A configured table
 * maps each body part to a start and an end slot; GetSkeletonPartIndex looks up the entry,
 * GetRendererForSlotRange turns its slots into a renderer, and the answer is that renderer's
 * position in the separator's list. Nothing is cached, so each query searches anew.
 */
#include "game/people/body/SkeletonLayerMapper.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"

#include <algorithm>

using engine::SkeletonPart;

namespace VidorudIvode {

void SkeletonLayerMapper::SkeletonPartRendererData::Fields(engine::FieldVisitor& f)
{
    f("skeletonPartName", skeletonPartName);
    f("startSlotName", startSlotName);
    f("endSlotName", endSlotName);
}

void SkeletonLayerMapper::Fields(engine::FieldVisitor& f)
{
    f("separator", separator);
    f("skeletonPartRendererData", skeletonPartRendererData);
}

void SkeletonLayerMapper::Validate()
{
    if (!separator)
        separator = Get<engine::SkeletonParts>();
}

SkeletonPart* SkeletonLayerMapper::GetRendererForSlotRange(const std::string& startSlot,
                                                           const std::string& endSlot) const
{
    const auto* skeleton = separator ? separator->Get<engine::Skeleton>() : nullptr;
    if (!skeleton || !skeleton->Data())
        return nullptr;
    // A negative index means an unknown slot. The end slot only has to exist; the start slot alone
    // picks the renderer.
    if (skeleton->Data()->FindSlot(startSlot) < 0 || skeleton->Data()->FindSlot(endSlot) < 0) {
        engine::LogWarning("Start or end slot not found in draw order: {}, {}", startSlot, endSlot);
        return nullptr;
    }
    SkeletonPart* part = separator->PartOf(startSlot);
    if (!part)
        engine::LogWarning("No renderer found for slot range {} to {}", startSlot, endSlot);
    return part;
}

int SkeletonLayerMapper::GetSkeletonPartIndex(SkeletonPartName part) const
{
    // If a part is listed twice, the first entry counts.
    const auto range = std::ranges::find(skeletonPartRendererData, part, &SkeletonPartRendererData::skeletonPartName);
    if (range == skeletonPartRendererData.end())
        return -1;
    const SkeletonPart* renderer = GetRendererForSlotRange(range->startSlotName, range->endSlotName);
    if (!renderer)
        return -1;
    // The separator cannot be null here, since without one no renderer would have been found.
    const auto& parts = separator->Parts();
    return static_cast<int>(std::ranges::find(parts, renderer, &engine::Ref<SkeletonPart>::Get) - parts.begin());
}

} // namespace VidorudIvode
