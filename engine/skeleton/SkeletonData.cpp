/*
 * Finds bones, slots, skins and clips by name and keeps the crossfade times between clips. Skins
 * are found through a map from name to list position, which AddSkin has to keep in step with the
 * list.
 */
#include "engine/skeleton/SkeletonData.h"

#include "engine/core/Lists.h"

#include <algorithm>

namespace engine {

int SkeletonData::FindBone(std::string_view name) const { return IndexOf(bones, name, &Bone::name); }
int SkeletonData::FindSlot(std::string_view name) const { return IndexOf(slots, name, &Slot::name); }

std::shared_ptr<Skin> SkeletonData::FindSkin(std::string_view name) const
{
    const auto found = skinsByName.find(name);
    return found == skinsByName.end() ? nullptr : skins[found->second];
}

void SkeletonData::AddSkin(std::shared_ptr<Skin> skin)
{
    // size() is the new skin's index only because this runs before push_back. The key is a view,
    // so the name's text must outlive the entry.
    skinsByName.emplace(skin->Name(), skins.size());
    skins.push_back(std::move(skin));
}

std::shared_ptr<const Clip> SkeletonData::FindClip(std::string_view name) const
{
    const auto found = std::ranges::find_if(clips, [&](const auto& clip) { return clip->name == name; });
    return found == clips.end() ? nullptr : *found;
}

float SkeletonData::Mix(std::string_view from, std::string_view to) const
{
    // The direction counts: ("walk", "run") and ("run", "walk") are separate entries, and a pair
    // without an entry gets usualMix.
    const auto found = mixes.find({std::string(from), std::string(to)});
    return found == mixes.end() ? usualMix : found->second;
}

void SkeletonData::SetMix(std::string_view from, std::string_view to, float seconds)
{
    mixes[{std::string(from), std::string(to)}] = seconds;
}

} // namespace engine
