#include "engine/skeleton/SkeletonReader.h"

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"
#include "engine/time/KeyedCurve.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine {

namespace {

struct BoneRecord {
    std::string parent;
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};
    bool stretches = false;
    void Fields(FieldVisitor& f)
    {
        f("parent", parent);
        f("position", position);
        f("rotation", rotation);
        f("scale", scale);
        f("stretches", stretches);
    }
};

struct SlotRecord {
    std::string bone;
    std::string shows;
    Color color;
    void Fields(FieldVisitor& f)
    {
        f("bone", bone);
        f("shows", shows);
        f("color", color);
    }
};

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

Curve CurveOf(const std::vector<VectorKey>& keys, float VectorKey::* value)
{
    std::vector<CurveKey> plain;
    for (const VectorKey& key : keys)
        plain.push_back({key.time, key.*value, key.way});
    return CurveThrough(plain);
}

template <class T>
std::vector<ClipKey<T>> Plain(std::vector<NamedKey<T>> keys)
{
    std::vector<ClipKey<T>> plain;
    for (NamedKey<T>& key : keys)
        plain.push_back({key.time, std::move(key.value)});
    return plain;
}

/// Finds the element with that name, or appends one.
template <class T>
T& Named(std::vector<T>& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name, &T::name);
    if (found != list.end())
        return *found;
    list.push_back({});
    list.back().name = name;
    return list.back();
}

} // namespace

void SkeletonReader::Read(Node from)
{
    CheckKeys(from, {"extends", "parts", "bones", "slots", "skins", "clips", "mix"});
    if (const Node base = from["extends"])
        Extend(base);
    std::vector<Part> parts = FindParts(from["parts"]);
    const auto readSection = [&](std::string_view key, void (SkeletonReader::*read)(Node)) {
        (this->*read)(from[key]);
        for (Part& part : parts)
            (ReaderOf(part).*read)(part.tree->Root()[key]);
    };
    readSection("bones", &SkeletonReader::ReadBones);
    readSection("slots", &SkeletonReader::ReadSlots);
    readSection("skins", &SkeletonReader::ReadSkins);
    readSection("clips", &SkeletonReader::ReadClips);
    readSection("mix", &SkeletonReader::ReadMix);
    for (Part& part : parts) {
        ReaderOf(part).CheckKeys(part.tree->Root(), {"bones", "slots", "skins", "clips", "mix"});
        Assets::Report(part.tree->Path(), part.problems);
    }
}

std::vector<SkeletonReader::Part> SkeletonReader::FindParts(Node folder)
{
    std::vector<Part> parts;
    if (!folder)
        return parts;
    for (const std::string& path : Assets::List(std::string(folder.Text()) + '/'))
        if (const auto* tree = dynamic_cast<const TreeAsset*>(Assets::Load(path)))
            parts.push_back({tree, {}});
    if (parts.empty())
        Report(folder, fmt::format("there are no parts in \"{}\"", folder.Text()));
    return parts;
}

SkeletonReader SkeletonReader::ReaderOf(Part& part) const
{
    return {data, {.problems = &part.problems, .strict = options.strict}};
}

void SkeletonReader::Extend(Node base)
{
    const auto* other = dynamic_cast<const SkeletonData*>(Assets::Load(base.Text()));
    if (!other || other == &data)
        return Report(base, fmt::format("there is no base skeleton \"{}\"", base.Text()));
    data.bones = other->bones;
    data.slots = other->slots;
    for (const auto& skin : other->skins) // copied, because the game may modify skins
        data.AddSkin(std::make_shared<Skin>(*skin));
    data.clips = other->clips;
    data.mixes = other->mixes;
    data.usualMix = other->usualMix;
}

void SkeletonReader::ReadBones(Node from)
{
    for (const Node node : from) {
        const int known = data.FindBone(node.Key());
        BoneRecord record;
        if (known >= 0) {
            const Bone& bone = data.bones[static_cast<size_t>(known)];
            const auto& [x, y, rotation, scaleX, scaleY] = bone.setup;
            record = {{}, {x, y}, rotation, {scaleX, scaleY}, bone.stretches};
        }
        ReadRecord(record, node);
        const int parent = record.parent.empty() ? -1 : BoneNamed(record.parent, node);
        const BonePose setup{record.position.x, record.position.y, record.rotation, record.scale.x, record.scale.y};
        if (known < 0)
            data.bones.push_back({std::string(node.Key()), parent, setup, record.stretches});
        else if (record.parent.empty())
            data.bones[static_cast<size_t>(known)].setup = setup;
        else
            Report(node, "an inherited bone cannot change its parent");
    }
}

void SkeletonReader::ReadSlots(Node from)
{
    for (const Node node : from) {
        SlotRecord record{.bone = std::string(node.Key()), .shows = std::string(node.Key())};
        if (const int known = data.FindSlot(node.Key()); known >= 0) {
            const Slot& slot = data.slots[static_cast<size_t>(known)];
            record = {data.bones[static_cast<size_t>(slot.bone)].name, slot.shows, slot.color};
        }
        ReadRecord(record, node);
        if (const int bone = BoneNamed(record.bone, node); bone >= 0) {
            Slot& slot = Named(data.slots, node.Key());
            slot.bone = bone;
            slot.shows = record.shows;
            slot.color = record.color;
        }
    }
}

void SkeletonReader::ReadSkins(Node from)
{
    for (const Node node : from) {
        if (!data.FindSkin(node.Key()))
            data.AddSkin(std::make_shared<Skin>(std::string(node.Key())));
        ReadSkin(*data.FindSkin(node.Key()), node);
    }
}

void SkeletonReader::ReadSkin(Skin& skin, Node from)
{
    if (const Node base = from["extends"])
        ExtendSkin(skin, base, from["colors"]);
    for (const Node node : from) {
        const std::string_view key = node.Key(), slotName = key.substr(0, key.find('/'));
        const std::string_view name = key == slotName ? key : key.substr(slotName.size() + 1);
        if (key == "extends" || key == "colors")
            continue;
        const int slot = SlotNamed(slotName, node);
        if (slot < 0)
            continue;
        if (node.GetKind() == Node::Kind::Null) {
            skin.Remove(slot, name);
            continue;
        }
        auto attachment = std::make_shared<Attachment>();
        if (node.IsText())
            ReadRecord(attachment->sprite, node);
        else
            ReadRecord(*attachment, node);
        skin.Set(slot, name, std::move(attachment));
    }
}

void SkeletonReader::ExtendSkin(Skin& skin, Node base, Node colors)
{
    const auto other = data.FindSkin(base.Text());
    if (!other || other.get() == &skin)
        return Report(base, fmt::format("there is no skin \"{}\" defined before this one", base.Text()));
    std::vector<std::pair<Color, Color>> changes;
    for (const Node node : colors) {
        auto& [from, to] = changes.emplace_back();
        if (!Color::Parse(node.Key(), from))
            Report(node, fmt::format("\"{}\" is not a color", node.Key()));
        ReadRecord(to, node);
    }
    for (const Skin::Entry& entry : other->Entries()) {
        auto attachment = std::make_shared<Attachment>(*entry.attachment);
        const auto change = std::ranges::find(changes, attachment->color, &std::pair<Color, Color>::first);
        if (change != changes.end())
            attachment->color = change->second;
        skin.Set(entry.slot, entry.name, std::move(attachment));
    }
}

void SkeletonReader::ReadClips(Node from)
{
    for (const Node node : from) {
        CheckKeys(node, {"seconds", "bones", "slots", "events"});
        Clip clip{.name = std::string(node.Key())};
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
        std::erase_if(data.clips, [&](const auto& other) { return other->name == clip.name; });
        data.clips.push_back(std::make_shared<const Clip>(std::move(clip)));
    }
}

void SkeletonReader::ReadBoneKeys(Clip& clip, Node from)
{
    CheckKeys(from, {"position", "rotation", "scale"});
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

void SkeletonReader::ReadMix(Node from)
{
    CheckKeys(from, {"usual", "between"});
    if (const Node usual = from["usual"])
        ReadRecord(data.usualMix, usual);
    for (const Node node : from["between"]) {
        MixRecord record;
        ReadRecord(record, node);
        for (const std::string& clip : {record.from, record.to})
            if (!data.FindClip(clip))
                Report(node, fmt::format("there is no clip \"{}\"", clip));
        data.SetMix(record.from, record.to, record.seconds);
    }
}

int SkeletonReader::BoneNamed(std::string_view name, Node at)
{
    const int bone = data.FindBone(name);
    if (bone < 0)
        Report(at, fmt::format("there is no bone \"{}\" defined before this point", name));
    return bone;
}

int SkeletonReader::SlotNamed(std::string_view name, Node at)
{
    const int slot = data.FindSlot(name);
    if (slot < 0)
        Report(at, fmt::format("there is no slot \"{}\"", name));
    return slot;
}

void SkeletonReader::CheckKeys(Node map, std::initializer_list<std::string_view> known)
{
    for (const Node member : map)
        if (std::ranges::find(known, member.Key()) == known.end())
            Report(member, fmt::format("unknown key \"{}\"", member.Key()));
}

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

void SkeletonReader::Report(Node at, std::string text)
{
    if (options.problems)
        options.problems->push_back({at.Line(), std::move(text)});
}

} // namespace engine
