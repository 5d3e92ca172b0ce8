/*
 * Builds skeleton data from a content tree, an optional base skeleton and an optional folder of
 * part files. Read copies the base first and then takes bones, slots, skins, clips and mixes in
 * turn, reading each section from the main tree and all parts before the next begins. Names of
 * bones and slots are turned into indices at once, so what they refer to must have been read
 * already. Problems are collected while reading goes on.
 */
#include "engine/skeleton/SkeletonReader.h"

#include "engine/assets/Assets.h"
#include "engine/render/Sprite.h"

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
    std::string cutBy;
    void Fields(FieldVisitor& f)
    {
        f("bone", bone);
        f("shows", shows);
        f("color", color);
        f("cutBy", cutBy);
    }
};

/// Finds the element with that name, or appends one.
template <class T>
T& Named(std::vector<T>& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name, &T::name);
    if (found != list.end())
        return *found;
    // Appending may move the elements, so references into the list that were taken earlier must
    // not be used afterwards.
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
    // Going section by section, not file by file, lets a slot in one part use a bone from any
    // other part.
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
        // This also reports "extends" and "parts" in a part file, since only the main tree may
        // have them.
        ReaderOf(part).CheckKeys(part.tree->Root(), {"bones", "slots", "skins", "clips", "mix"});
        Assets::Report(part.tree->Path(), part.problems);
    }
}

std::vector<SkeletonReader::Part> SkeletonReader::FindParts(Node folder)
{
    std::vector<Part> parts;
    if (!folder)
        return parts;
    // Assets of other kinds are passed over. The order of this list matters, because a later part
    // can override what an earlier one defined.
    for (const std::string& path : Assets::List(std::string(folder.Text()) + '/'))
        if (const auto* tree = dynamic_cast<const TreeAsset*>(Assets::Load(path)))
            parts.push_back({tree, {}});
    if (parts.empty())
        Report(folder, fmt::format("there are no parts in \"{}\"", folder.Text()));
    return parts;
}

// The new reader writes to the same data but has its own problem list, so that line numbers stay
// with the file they belong to. It points into the part, so the vector of parts must not grow
// while the reader is in use.
SkeletonReader SkeletonReader::ReaderOf(Part& part) const
{
    return {data, {.problems = &part.problems, .strict = options.strict}};
}

void SkeletonReader::Extend(Node base)
{
    const auto* other = dynamic_cast<const SkeletonData*>(Assets::Load(base.Text()));
    if (!other || other == &data)
        return Report(base, fmt::format("there is no base skeleton \"{}\"", base.Text()));
    // Bones and slots keep their positions, and later ones are appended, so the indices inside the
    // copied skins and clips stay valid. The clips are const and can be shared with the base.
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
            // Starting from the current setup lets a node give just what it changes, such as the
            // rotation. The parent is left empty, so that one given by the node can be noticed
            // below.
            record = {{}, {x, y}, rotation, {scaleX, scaleY}, bone.stretches};
        }
        ReadRecord(record, node);
        // The parent is looked up before the new bone is appended, so its index is lower than the
        // bone's own.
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
        // A new slot "head" that names neither a bone nor an attachment hangs on the bone "head"
        // and shows the attachment "head".
        SlotRecord record{.bone = std::string(node.Key()), .shows = std::string(node.Key())};
        if (const int known = data.FindSlot(node.Key()); known >= 0) {
            const Slot& slot = data.slots[static_cast<size_t>(known)];
            // A known slot starts from its present values, so a node can change one of them alone.
            // Its bone index is valid, because a slot is stored only after its bone was found.
            record = {data.bones[static_cast<size_t>(slot.bone)].name, slot.shows, slot.color,
                      slot.cutBy < 0 ? "" : data.slots[static_cast<size_t>(slot.cutBy)].name};
        }
        ReadRecord(record, node);
        // This comes before the slot is added, so a new slot can be cut only by one that is
        // already defined.
        const int cutBy = record.cutBy.empty() ? -1 : SlotNamed(record.cutBy, node);
        if (const int bone = BoneNamed(record.bone, node); bone >= 0) {
            // A new slot goes to the end of the list and so in front of the others; a known one
            // keeps its place.
            Slot& slot = Named(data.slots, node.Key());
            slot.bone = bone;
            slot.shows = record.shows;
            slot.color = record.color;
            slot.cutBy = cutBy;
        }
    }
}

void SkeletonReader::ReadSkins(Node from)
{
    for (const Node node : from) {
        // An existing skin is added to in place, so several files can contribute to the same skin.
        if (!data.FindSkin(node.Key()))
            data.AddSkin(std::make_shared<Skin>(std::string(node.Key())));
        ReadSkin(*data.FindSkin(node.Key()), node);
    }
}

void SkeletonReader::ReadSkin(Skin& skin, Node from)
{
    // The base is copied before the skin's own entries are read, so that these can replace or
    // remove what came from it.
    if (const Node base = from["extends"])
        ExtendSkin(skin, base, from["colors"]);
    for (const Node node : from) {
        // The key is split at the first slash: "head/angry" means the name "angry" in the slot
        // "head", while a plain "head" is both slot and name.
        const std::string_view key = node.Key(), slotName = key.substr(0, key.find('/'));
        const std::string_view name = key == slotName ? key : key.substr(slotName.size() + 1);
        if (key == "extends" || key == "colors")
            continue;
        const int slot = SlotNamed(slotName, node);
        if (slot < 0)
            continue;
        // Null takes out an attachment that was inherited or set earlier.
        if (node.GetKind() == Node::Kind::Null) {
            skin.Remove(slot, name);
            continue;
        }
        auto attachment = std::make_shared<Attachment>();
        // A plain text is short for an attachment of which only the sprite is given.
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
    // The skin being read is already in the data, so it could find itself here.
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
        // Copied, so that a new colour does not reach the base skin.
        auto attachment = std::make_shared<Attachment>(*entry.attachment);
        // Each attachment is matched once, by its colour in the base. The changes red to blue and
        // blue to red therefore swap the two colours and do not undo each other.
        const auto change = std::ranges::find(changes, attachment->color, &std::pair<Color, Color>::first);
        if (change != changes.end())
            attachment->color = change->second;
        skin.Set(entry.slot, entry.name, std::move(attachment));
    }
}

// Returns -1 after reporting an unknown name, and callers must check for it before they use the
// result as an index.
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

void SkeletonReader::Report(Node at, std::string text)
{
    // Without a list the problem is dropped, and the caller carries on in either case.
    if (options.problems)
        options.problems->push_back({at.Line(), std::move(text)});
}

} // namespace engine
