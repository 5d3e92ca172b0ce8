/*
 * Turns clips into bone transforms and slot contents. Begin() loads the setup pose, BeginTrack()
 * saves the state that the next clips blend from, and Add() changes local values and slots.
 * PlaceBones() then derives the transforms, so it has to run again after a change to a local
 * value.
 */
#include "engine/skeleton/Pose.h"

#include <algorithm>

namespace engine {

namespace {

/// The last key at or before `time`, or null.
template <class T>
const ClipKey<T>* KeyAt(const std::vector<ClipKey<T>>& keys, float time)
{
    const auto next = std::ranges::upper_bound(keys, time, {}, &ClipKey<T>::time);
    return next == keys.begin() ? nullptr : &*(next - 1);
}

Color ColorAt(const std::vector<ClipKey<Color>>& keys, float time)
{
    const ClipKey<Color>* key = KeyAt(keys, time);
    // Before the first key, the first colour holds. The list must not be empty.
    if (!key)
        return keys.front().value;
    if (key == &keys.back())
        return key->value;
    const ClipKey<Color>& next = key[1];
    return Lerp(key->value, next.value, (time - key->time) / (next.time - key->time));
}

/// Divides a child's axes by its parent's scale, so that it does not inherit that scale.
Affine2 WithoutScale(const Affine2& child, const BonePose& parent)
{
    const float scaleX = parent[size_t(BoneValue::ScaleX)], scaleY = parent[size_t(BoneValue::ScaleY)];
    if (scaleX == 0 || scaleY == 0)
        return child;
    const Vec2 inverse{1 / scaleX, 1 / scaleY};
    // With a parent scaleY of 2, the child's axis (0, 1) becomes (0, 0.5), and the parent's
    // transform brings it back to length 1. The origin stays undivided, so the child's joint still
    // moves with the stretch.
    return {child.xAxis * inverse, child.yAxis * inverse, child.origin};
}

} // namespace

void Pose::Begin(const SkeletonData& data, const std::vector<SlotPose>& slotsAtRest)
{
    bones = &data.Bones();
    local.resize(bones->size());
    std::ranges::transform(*bones, local.begin(), &Bone::setup);
    slots = slotsAtRest;
}

void Pose::BeginTrack()
{
    below = local;
    colorsBelow.resize(slots.size());
    std::ranges::transform(slots, colorsBelow.begin(), &SlotPose::color);
}

void Pose::Add(const Clip& clip, float time, float weight, const Skin* skin)
{
    if (weight <= 0)
        return;
    AddBones(clip, time, weight);
    AddSlots(clip, time, weight, skin);
}

void Pose::AddBones(const Clip& clip, float time, float weight)
{
    for (const Clip::BoneCurve& curve : clip.bones) {
        const auto bone = static_cast<size_t>(curve.bone), value = static_cast<size_t>(curve.value);
        const float setup = (*bones)[bone].setup[value], key = curve.curve.At(time);
        const bool isScale = curve.value >= BoneValue::ScaleX;
        // Measured from `below`, not from the running value, so that the clips of a track mix
        // evenly: from 10, targets of 20 and 40 at weight 0.5 each give 10 + 5 + 15 = 30.
        float way = (isScale ? setup * key : setup + key) - below[bone][value];
        if (curve.value == BoneValue::Rotation && std::abs(way) > 180)
            way = AngleStep(0, way);
        local[bone][value] += weight * way;
    }
}

void Pose::AddSlots(const Clip& clip, float time, float weight, const Skin* skin)
{
    for (const Clip::ColorKeys& keys : clip.colors) {
        const auto slot = static_cast<size_t>(keys.slot);
        const Color color = ColorAt(keys.keys, time), from = colorsBelow[slot];
        Color& now = slots[slot].color;
        now = {now.r + weight * (color.r - from.r), now.g + weight * (color.g - from.g),
               now.b + weight * (color.b - from.b), now.a + weight * (color.a - from.a)};
    }
    if (weight < 0.5f) // attachments cannot blend: they switch at half weight
        return;
    // Before its first key, a slot keeps the attachment it has. Without a skin it is emptied.
    for (const Clip::PictureKeys& keys : clip.pictures)
        if (const auto* key = KeyAt(keys.keys, time))
            slots[static_cast<size_t>(keys.slot)].attachment = skin ? skin->Find(keys.slot, key->value) : nullptr;
}

void Pose::PlaceBones()
{
    places.resize(local.size());
    // Parents must come before their children in the list, because Place(parent) is read in the
    // same pass.
    for (size_t i = 0; i < local.size(); ++i) {
        const auto& [x, y, rotation, scaleX, scaleY] = local[i];
        Affine2 place = Affine2::From({x, y}, rotation, {scaleX, scaleY});
        const int parent = (*bones)[i].parent;
        if (parent >= 0 && Stretches(parent))
            place = WithoutScale(place, Local(parent));
        places[i] = parent < 0 ? place : Place(parent) * place;
    }
}

} // namespace engine
