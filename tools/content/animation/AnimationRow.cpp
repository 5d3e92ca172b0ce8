#include "tools/content/animation/AnimationRow.h"

#include "game/people/animation/ClipNames.h"
#include "tools/content/Trees.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace content {

using engine::Document;
using engine::Node;
using namespace VidorudIvode;

namespace {

constexpr std::string_view kBuilderKeys[] = {"slots", "iconPose", "clip",   "pose", "seconds",   "in",
                                             "out",   "once",     "events", "face", "TrackName", "AnimationName"};
constexpr std::string_view kAssetLists[] = {"customSettings", "animationConditions", "actionsOnStart",
                                            "actionsOnEnd",   "actionsOnPause",      "actionsOnInterrupt"};
constexpr std::string_view kAnimationLists[] = {"linkedAnimations", "RandomAnimations", "incompatibleAnimations"};

constexpr std::pair<std::string_view, TrackName> kFolders[] = {
    {"01emotion", TrackName::Emote},        {"02pose_lower", TrackName::PoseLower},
    {"03pose_upper", TrackName::PoseUpper}, {"04pose_body", TrackName::PoseBody},
    {"05miscellaneous", TrackName::Idle},   {"06item", TrackName::Item}};

/// The three choices of a "face", and the worn categories that each hides.
struct FacePart {
    std::string_view skin;
    std::vector<std::string_view> hides;
};
const FacePart kFaceParts[] = {
    {"eyes", {"Eyes", "Iris", "Eyelashes", "Eyeshadow"}}, {"brows", {"Brows"}}, {"mouth", {"Mouth"}}, {"symbol", {}}};

bool IsAmong(const auto& keys, std::string_view key) { return std::ranges::count(keys, key) > 0; }

void AddTexts(Document::Builder& data, std::string_view key, const auto& texts)
{
    data.Key(key);
    data.BeginList();
    for (const auto& text : texts)
        data.Text(text);
    data.End();
}

std::vector<Node> ElementsOf(Node listOrOne)
{
    if (!listOrOne.IsList())
        return {listOrOne};
    std::vector<Node> elements;
    for (const Node element : listOrOne)
        elements.push_back(element);
    return elements;
}

} // namespace

Node AnimationRow::operator[](std::string_view key) const { return row[key] ? row[key] : root["common"][key]; }

std::string AnimationRow::BaseName() const { return fmt::format("{}/{}", root["folder"].Text(), row["clip"].Text()); }

TrackName AnimationRow::Track() const
{
    if (const Node named = (*this)["TrackName"])
        return engine::FromName<TrackName>(named.Text()).value_or(TrackName::None);
    const auto* folder =
        std::ranges::find(kFolders, root["folder"].Text(), &std::pair<std::string_view, TrackName>::first);
    return folder == std::end(kFolders) ? TrackName::None : folder->second;
}

AnimationName AnimationRow::Name() const
{
    return engine::FromName<AnimationName>(row["AnimationName"].Text(row.Key())).value_or(AnimationName::None);
}

AvatarAgeCategory AnimationRow::Ages() const
{
    return engine::FromName<AvatarAgeCategory>((*this)["avatarAgeCategory"].Text()).value_or(AvatarAgeCategory::Adult);
}

int AnimationRow::Id() const
{
    uint32_t hash = 2166136261u; // FNV-1a: the same on every platform
    for (const char letter : BaseName())
        hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
    return static_cast<int>(hash >> 1 | 1);
}

std::string_view AnimationRow::List() const
{
    switch (Track()) {
    case TrackName::Idle:
        return "IdleAnimations";
    case TrackName::Emote:
        return "EmoteAnimations";
    case TrackName::Item:
    case TrackName::BabyHold:
    case TrackName::RampAnimations:
        return "ItemAnimations";
    case TrackName::PoseLower:
    case TrackName::PoseUpper:
    case TrackName::PoseBody:
        return AnimationNameExtensions::IsSocialBodyAnimation(Name()) ? "SocialBodyAnimations" : "PoseAnimations";
    case TrackName::Social:
        return "SocialAnimations";
    default:
        return {};
    }
}

std::vector<std::string> AnimationRow::Clips(const ClipEvents& known) const
{
    std::vector<std::string> clips;
    for (const char* suffix : {"", ClipNames::kStart, ClipNames::kLoop, ClipNames::kEnd, ClipNames::kFull})
        if (known.contains(BaseName() + suffix))
            clips.push_back(BaseName() + suffix);
    return clips;
}

std::vector<Product> AnimationRow::Build(const ClipEvents& known, const std::string& drawnIcon) const
{
    std::set<std::string> events;
    for (const std::string& clip : Clips(known))
        events.insert(known.at(clip).begin(), known.at(clip).end());

    std::vector<Product> made;
    Document::Builder data;
    data.SetLine(row.Line());
    data.BeginMap();
    data.Key("type");
    data.Text("AnimationData");
    data.Key("MainAnimationName");
    data.Text(BaseName());
    data.Key("CanLoop");
    data.Bool(known.contains(BaseName() + ClipNames::kLoop));
    data.Key("TrackName");
    data.Text(engine::NameOf(Track()));
    data.Key("AnimationName");
    data.Text(row["AnimationName"].Text(engine::NameOf(Name()))); // as written, so that a misspelling is reported
    data.Key("animationID");
    data.Whole(Id());
    AddTexts(data, "AnimationEvents", events);
    AddFace(data);
    if (!drawnIcon.empty()) {
        data.Key("Icon");
        data.Text(drawnIcon);
    }
    for (const Node field : row)
        AddField(data, field, made);
    for (const Node field : root["common"])
        if (!row[field.Key()])
            AddField(data, field, made);
    data.End();
    made.push_back({table->pack, Path(), "data", BuildData(data.Finish().Root()).Bytes(), table->name});
    return made;
}

void AnimationRow::AddField(Document::Builder& data, Node field, std::vector<Product>& made) const
{
    const std::string_view key = field.Key();
    if (IsAmong(kBuilderKeys, key))
        return;
    if (!IsAmong(kAssetLists, key) && !IsAmong(kAnimationLists, key)) {
        data.Key(key);
        return data.Copy(field);
    }
    std::vector<std::string> paths;
    for (const Node element : ElementsOf(field))
        if (ClipNames::Contains(element.Text(), "/"))
            paths.emplace_back(element.Text());
        else if (IsAmong(kAnimationLists, key))
            paths.push_back(table->Folder() + std::string(element.Text()));
        else
            paths.push_back(MakeAsset(element, fmt::format("{}/{}{}", Path(), key, paths.size()), made));
    AddTexts(data, key, paths);
}

/// `asset` is a type name, or a map with a "type" and fields.
std::string AnimationRow::MakeAsset(Node asset, const std::string& path, std::vector<Product>& made) const
{
    Document::Builder typeOnly;
    typeOnly.BeginMap();
    typeOnly.Key("type");
    typeOnly.Copy(asset);
    typeOnly.End();
    const Document withoutFields = typeOnly.Finish();
    made.push_back(
        {table->pack, path, "data", BuildData(asset.IsMap() ? asset : withoutFields.Root()).Bytes(), table->name});
    return path;
}

void AnimationRow::AddFace(Document::Builder& data) const
{
    const Node face = (*this)["face"];
    if (!face)
        return;
    std::vector<std::string> skins;
    std::vector<std::string_view> hidden;
    for (size_t i = 0; i < std::size(kFaceParts); ++i)
        if (face[i].IsText()) {
            skins.push_back(fmt::format("emotions/{}_{}", kFaceParts[i].skin, face[i].Text()));
            hidden.insert(hidden.end(), kFaceParts[i].hides.begin(), kFaceParts[i].hides.end());
        }
    AddTexts(data, "SkinNames", skins);
    AddTexts(data, "disabledSkinCategories", hidden);
}

} // namespace content
