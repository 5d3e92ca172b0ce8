/*
 * Reads the clips and crossfade times of a skeleton into its data. Each list of keys is first read
 * into small records, then checked by AreInTime, and only then turned into curves or plain clip
 * keys. A list that fails the check is reported and left out, while the rest of its clip is still
 * added. Keys refer to bones and slots by index, so both must have been read before the clips.
 */
#include "engine/skeleton/SkeletonReader.h"

#include "engine/time/KeyedCurve.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine {

namespace {

struct VectorKey {
    float time = 0;
    float x = 0;
    float y = 0;
    KeyWay way = KeyWay::Smooth;
    void Fields(FieldVisitor& f)
    {
        f("time", time);
        f("x", x);
        f("y", y);
        f("way", way);
    }
};

template <class T>
struct NamedKey {
    float time = 0;
    T value{};
    void Fields(FieldVisitor& f)
    {
        f("time", time);
        f("value", value);
    }
};

struct MixRecord {
    std::string from;
    std::string to;
    float seconds = 0;
    void Fields(FieldVisitor& f)
    {
        f("from", from);
        f("to", to);
        f("seconds", seconds);
    }
};

// Separates one component from the keys. A key at 0.5 seconds with x = 3 and y = 4 becomes {0.5,
// 3} in the curve for x and {0.5, 4} in the curve for y, and both keep its way.
Curve CurveOf(const std::vector<VectorKey>& keys, float VectorKey::* value)
{
    std::vector<CurveKey> plain;
    for (const VectorKey& key : keys)
        plain.push_back({key.time, key.*value, key.way});
    return CurveThrough(plain);
}

// The keys are taken by value, so a caller that moves its list in has no texts copied.
template <class T>
std::vector<ClipKey<T>> Plain(std::vector<NamedKey<T>> keys)
{
    std::vector<ClipKey<T>> plain;
    for (NamedKey<T>& key : keys)
        plain.push_back({key.time, std::move(key.value)});
    return plain;
}

} // namespace

void SkeletonReader::ReadClips(Node from)
{
    for (const Node node : from) {
        CheckKeys(node, {"seconds", "bones", "slots", "events"});
        Clip clip{.name = std::string(node.Key())};
        // The length has to be known before any keys are read, because AreInTime compares their
        // times with it.
        if (const Node seconds = node["seconds"])
            ReadRecord(clip.seconds, seconds);
        for (const Node bone : node["bones"])
            ReadBoneKeys(clip, bone);
        for (const Node slot : node["slots"])
            ReadSlotKeys(clip, slot);
        if (const Node events = node["events"]) {
            std::vector<NamedKey<std::string>> keys;
            ReadRecord(keys, events);
            if (AreInTime(keys, clip, events))
                clip.events = Plain(std::move(keys));
        }
        // A clip of the same name, inherited or read earlier, is replaced as a whole and not
        // merged. Only this list's pointer is dropped, so a base skeleton that shares the old clip
        // keeps it.
        std::erase_if(data.clips, [&](const auto& other) { return other->name == clip.name; });
        data.clips.push_back(std::make_shared<const Clip>(std::move(clip)));
    }
}

void SkeletonReader::ReadBoneKeys(Clip& clip, Node from)
{
    CheckKeys(from, {"position", "rotation", "scale"});
    // An unknown bone is reported by BoneNamed and its keys are skipped, so that -1 never gets
    // into the clip as an index.
    const int bone = BoneNamed(from.Key(), from);
    if (bone < 0)
        return;
    const auto readVectors = [&](Node node, BoneValue x, BoneValue y) {
        if (!node)
            return;
        std::vector<VectorKey> keys;
        ReadRecord(keys, node);
        if (!AreInTime(keys, clip, node))
            return;
        clip.bones.push_back({bone, x, CurveOf(keys, &VectorKey::x)});
        clip.bones.push_back({bone, y, CurveOf(keys, &VectorKey::y)});
    };
    readVectors(from["position"], BoneValue::X, BoneValue::Y);
    readVectors(from["scale"], BoneValue::ScaleX, BoneValue::ScaleY);
    // Rotation has a single value per key, so its keys need no separation into components.
    if (const Node node = from["rotation"]) {
        std::vector<CurveKey> keys;
        ReadRecord(keys, node);
        if (AreInTime(keys, clip, node))
            clip.bones.push_back({bone, BoneValue::Rotation, CurveThrough(keys)});
    }
}

void SkeletonReader::ReadSlotKeys(Clip& clip, Node from)
{
    CheckKeys(from, {"shows", "color"});
    const int slot = SlotNamed(from.Key(), from);
    if (slot < 0)
        return;
    if (const Node node = from["shows"]) {
        std::vector<NamedKey<std::string>> keys;
        ReadRecord(keys, node);
        if (AreInTime(keys, clip, node))
            clip.pictures.push_back({slot, Plain(std::move(keys))});
    }
    if (const Node node = from["color"]) {
        std::vector<NamedKey<Color>> keys;
        ReadRecord(keys, node);
        if (AreInTime(keys, clip, node))
            clip.colors.push_back({slot, Plain(std::move(keys))});
    }
}

// Looks for the first neighbouring pair in the wrong order. In a clip of 1 second, the times 0,
// 0.5, 0.5 pass for names but fail for vectors, rotations and colours. An empty list fails too,
// and is tested first because front() and back() need an element. Once the order is right,
// checking the two ends covers all keys.
template <class Key>
bool SkeletonReader::AreInTime(const std::vector<Key>& keys, const Clip& clip, Node from)
{
    constexpr bool mayMeet = std::same_as<Key, NamedKey<std::string>>; // not interpolated: equal times are fine
    const auto disorder =
        std::ranges::adjacent_find(keys, [](float a, float b) { return mayMeet ? a > b : a >= b; }, &Key::time);
    if (!keys.empty() && disorder == keys.end() && keys.front().time >= 0 && keys.back().time <= clip.seconds)
        return true;
    Report(from, fmt::format("keys must be in ascending order and within the clip's {} seconds", clip.seconds));
    return false;
}

void SkeletonReader::ReadMix(Node from)
{
    CheckKeys(from, {"usual", "between"});
    // Without this key, the value that was inherited or read earlier stays.
    if (const Node usual = from["usual"])
        ReadRecord(data.usualMix, usual);
    for (const Node node : from["between"]) {
        MixRecord record;
        ReadRecord(record, node);
        // An unknown clip is only reported; the time is stored under the given names all the same.
        for (const std::string& clip : {record.from, record.to})
            if (!data.FindClip(clip))
                Report(node, fmt::format("there is no clip \"{}\"", clip));
        data.SetMix(record.from, record.to, record.seconds);
    }
}

} // namespace engine
