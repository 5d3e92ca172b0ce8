/*
 * Splits a skeleton's slots into consecutive ranges, each drawn by a renderer on its own child
 * object. Make creates the ranges from the cuts, SwitchedOn hands them to the skeleton, and
 * SwitchedOff hands over an empty list instead. The parts stay in existence while switched off,
 * but they draw only while the skeleton reports that it is in parts.
 */
#include "engine/skeleton/SkeletonParts.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"

#include <algorithm>

namespace engine {

void SkeletonPart::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("skeleton", skeleton);
    f("from", from);
    f("to", to);
}

Rect SkeletonPart::LocalBounds() const { return skeleton ? skeleton->BoundsOf(from, to) : Rect{}; }

void SkeletonPart::Draw(Painter& painter) const
{
    if (skeleton && skeleton->IsInParts())
        skeleton->DrawSlots(painter, from, to);
}

void SkeletonParts::Fields(FieldVisitor& f)
{
    f("cuts", cuts);
    f("parts", parts);
}

void SkeletonParts::SetCuts(std::vector<std::string> slots)
{
    cuts = std::move(slots);
    for (const Ref<SkeletonPart>& part : parts)
        if (part)
            DestroyNow(part->GetObject());
    parts.clear();
    if (auto* skeleton = Get<Skeleton>(); skeleton && skeleton->Data())
        Make(*skeleton);
    // The skeleton was given the parts that have just been destroyed, so it needs the new list.
    if (IsOn())
        SwitchedOn();
}

SkeletonPart* SkeletonParts::PartOf(std::string_view slot) const
{
    const auto* skeleton = Get<Skeleton>();
    const int index = skeleton && skeleton->Data() ? skeleton->Data()->FindSlot(slot) : -1;
    // from is inclusive and to is exclusive, so a slot at a cut belongs to the part that begins
    // there. An unknown slot gives -1, which is below every from that Make assigns.
    for (const Ref<SkeletonPart>& part : parts)
        if (part && index >= part->from && index < part->to)
            return part.Get();
    return nullptr;
}

void SkeletonParts::SwitchedOn()
{
    auto* skeleton = Get<Skeleton>();
    if (!skeleton || !skeleton->Data())
        return LogError("{}: there is no skeleton to split into parts", Name());
    // Parts left from SetCuts or an earlier SwitchedOn are used again.
    if (parts.empty())
        Make(*skeleton);
    skeleton->SetParts(parts);
}

void SkeletonParts::SwitchedOff()
{
    if (auto* skeleton = Get<Skeleton>())
        skeleton->SetParts({});
}

void SkeletonParts::Make(Skeleton& skeleton)
{
    // The slot count ends the last part. With 10 slots and cuts at 7 and 4, the sorted ends 4, 7
    // and 10 give the ranges 0 to 4, 4 to 7 and 7 to 10, with sorting orders 0, 5 and 10.
    std::vector<int> ends{static_cast<int>(skeleton.Data()->Slots().size())};
    for (const std::string& cut : cuts)
        if (const int slot = skeleton.Data()->FindSlot(cut); slot >= 0)
            ends.push_back(slot);
        else
            LogError("{}: there is no slot \"{}\" to split at", Name(), cut);
    std::ranges::sort(ends);

    for (int from = 0; const int end : ends) {
        const int index = static_cast<int>(parts.size());
        Object& object = NewObject(fmt::format("Part {}", index), &GetObject());
        object.SetLayer(GetObject().Layer());
        SkeletonPart& part = object.Add<SkeletonPart>();
        part.skeleton = skeleton;
        part.from = std::exchange(from, end);
        part.to = end;
        part.SetSortingLayer(skeleton.SortingLayer());
        part.SetMaskMode(skeleton.GetMaskMode());
        part.SetOrder(index * kOrderStep);
        parts.push_back(part);
    }
}

} // namespace engine
