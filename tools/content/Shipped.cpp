/*
 * Builds the default save records from the rows of the shipped files. The constructor parses the
 * files, AddScene then gives each scene with a SavableItemsManager a Room that turns the matching
 * files into one SceneData, and Finish adds the avatars' records and hands over the products. Item
 * ids, avatars and products are shared by the scenes, so that ids are unique across them. Finish
 * has to come last, because it reports the files that no scene has used and empties the list of
 * products. The sources must outlive the object, which keeps pointers to them.
 */
#include "tools/content/Shipped.h"

#include "engine/reflection/Records.h"
#include "engine/scene/Template.h"
#include "game/core/records/DataManager.h"
#include "game/items/ItemID.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementClothesHanger.h"
#include "game/placement/targets/PlacementHook.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SceneData.h"
#include "game/saving/shipped/ShippedContents.h"
#include "tools/content/wardrobe/ShippedGarment.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

namespace content {

using engine::Node;
using namespace VidorudIvode;

namespace {

// The version of a row without "version", and the least that a fixed container's record gets.
constexpr float kFirstVersion = 8;
constexpr float kShortestHeight = 1;
constexpr float kToddlerHeight = 1.5f;
// Depth follows height, so things lower in the room are in front. At y = -8.8 the first row gets
// -88.0001 and the second -88.0002; a difference of 0.001 in height already outweighs 100 rows.
constexpr float kDepthPerHeight = 10;
constexpr float kDepthStep = 0.0001f; // later rows are drawn in front of earlier ones
// AddItem reports a key that is missing here, so a new one must be added to this list too.
constexpr std::string_view kRowKeys[] = {"is",    "garment", "id",     "on",    "place",  "at",
                                         "holds", "state",   "height", "plays", "version"};

// Appends to `out` and calls itself for members, so {"isOpen": true} becomes {"isOpen":true}. A
// kind of node without a branch of its own is written as null.
void WriteJson(std::string& out, Node node)
{
    if (node.IsMap() || node.IsList()) {
        out += node.IsMap() ? '{' : '[';
        bool isFirst = true;
        for (const Node member : node) {
            if (!std::exchange(isFirst, false))
                out += ',';
            if (node.IsMap()) {
                engine::WriteText(out, member.Key());
                out += ':';
            }
            WriteJson(out, member);
        }
        out += node.IsMap() ? '}' : ']';
    } else if (node.IsText()) {
        engine::WriteText(out, node.Text());
    } else if (node.IsNumber()) {
        out += fmt::format("{}", node.Number());
    } else {
        out += node.GetKind() != Node::Kind::Bool ? "null" : node.Bool() ? "true" : "false";
    }
}

// The component that marks a hook is not on the container itself but on "Place", a child of the
// same parent. A container without a parent is no hook.
bool IsHook(const ItemsContainer& container)
{
    const engine::Object* receiver = container.GetObject().Parent();
    const engine::Object* place = receiver ? receiver->FindChild("Place") : nullptr;
    return place && (place->Get<PlacementHook>() || place->Get<PlacementClothesHanger>());
}

/// Without them no recipe, container or animation recognises the item.
bool HasIds(const SavableItem& item)
{
    const auto* id = item.Get<ItemID>();
    // The id is compared with itself, so the answer depends on this one id only.
    return id && id->IsMatchingFullID(*id);
}

/// An instance id in the game's own form, with a hash of `seed` in place of the random letters.
std::string MakeId(std::string_view prefabName, std::string_view seed)
{
    constexpr std::string_view kLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    uint32_t hash = 2166136261u; // FNV-1a: the same on every machine
    for (const char c : seed)
        hash = (hash ^ static_cast<unsigned char>(c)) * 16777619u;
    std::string id = fmt::format("{}_", prefabName.substr(0, SavableStaticItem::ITEM_ID_NAME_LENGTH));
    // The hash is read as a number in base 52, lowest digit first: 110 gives 110 % 52 = 6, a 'g',
    // then 110 / 52 = 2, a 'c', and from then on 'a'. 32 bits fill no more than six letters, so a
    // longer suffix would end in 'a'.
    for (int i = 0; i < SavableStaticItem::ITEM_ID_SUFFIX_LENGTH; ++i, hash /= kLetters.size())
        id += kLetters[hash % kLetters.size()];
    return id;
}

} // namespace

/// The records of one scene.
class Shipped::Room {
public:
    Room(Shipped& owner, const engine::Scene& scene, const std::string& source) : owner(owner)
    {
        // For the fixed objects of this scene only; the ids of the items are in owner.itemIds.
        std::set<std::string> ids;
        for (const engine::Object* root : scene.Roots())
            for (SavableStaticItem* object : root->GetAllInChildren<SavableStaticItem>(true)) {
                const std::string path = object->GetObject().Path();
                // The order of the tests matters: only an object that passes them can become a
                // holder. Of two objects with the same id the first stays the holder and the
                // second is reported.
                if (object->As<SavableItem>())
                    owner.faults.Add(source, 0, path + " is draggable, so it belongs in shipped/");
                else if (!object->HasItemID())
                    owner.faults.Add(source, 0, path + " is saved and needs an \"id\"");
                else if (!ids.insert(object->OriginalID()).second)
                    owner.faults.Add(source, 0, fmt::format("{} repeats the id \"{}\"", path, object->OriginalID()));
                else if (auto* holder = object->As<SavableStaticContainer>())
                    AddHolder(*holder);
            }
    }

    void AddFile(const File& from)
    {
        file = &from;
        for (const Node row : from.rows.Root()["things"]) {
            // The result counts only if the row has "on"; a row without it stands free in the
            // room.
            const auto holder = holders.find(row["on"].Text());
            if (!row["on"])
                AddItem(row, nullptr, ++looseCount);
            else if (holder == holders.end())
                Fault(row, fmt::format("no fixed container of this scene has the id \"{}\"", row["on"].Text()));
            else
                PutInto(row, *holder->second.object, data.sceneContainerData.list[holder->second.record]);
        }
    }

    // Filled by the constructor with the fixed containers, then by AddFile with the items;
    // AddScene writes it out at the end.
    SceneData data;

private:
    struct Holder {
        const SavableStaticContainer* object;
        // An index into data.sceneContainerData.list, because that list still grows while holders
        // are being added.
        size_t record;
    };

    void AddHolder(SavableStaticContainer& holder)
    {
        if (const auto* portal = holder.As<SavableStaticContainerPortal>(); portal && portal->IsFromOtherScene())
            return; // its record belongs to that scene
        holders[holder.OriginalID()] = {&holder, data.sceneContainerData.list.size()};
        SavableStaticContainerData& record = data.sceneContainerData.list.emplace_back();
        record.id = holder.OriginalID();
        record.version = std::max(holder.DataVersion(), kFirstVersion);
        // One list of ids for each container, empty at first, so that PutInto can index it by
        // place. A container that no row mentions is still recorded.
        record.containersData.list.resize(holder.Containers().size());
    }

    // Serves fixed containers and, for "holds", items: AddItem calls it with the record it is
    // still building, and it calls AddItem for the thing inside. `holder` tells which places there
    // are, `record` receives the ids.
    void PutInto(Node row, const SavableStaticContainer& holder, SavableStaticContainerData& record)
    {
        const auto index = ShippedContents::FindPlace(holder, row["place"].Text());
        if (!index) {
            std::vector<std::string> paths;
            for (size_t i = 0; i < holder.Containers().size(); ++i)
                paths.push_back(ShippedContents::PlacePath(holder, i));
            return Fault(row, fmt::format("{} has no place \"{}\", only [{}]", holder.Name(), row["place"].Text(),
                                          fmt::join(paths, ", ")));
        }
        std::vector<std::string>& ids = record.containersData.list[*index].list;
        // Things are numbered from 1 within their container, and that number sets their depth. A
        // row that fails adds no id, so the next one takes its number.
        if (const auto id = AddItem(row, holder.Containers()[*index].container.Get(), ids.size() + 1))
            ids.push_back(*id);
    }

    // Builds the record of one row and returns its id, or nothing if the garment or the template
    // is unusable. Lesser faults, such as an unknown key, are reported and the work goes on, so
    // that one run shows as many as possible. `container` is null for a thing that stands free in
    // the room.
    std::optional<std::string> AddItem(Node row, const ItemsContainer* container, size_t number)
    {
        const bool isInside = container != nullptr;
        for (const Node member : row)
            if (std::ranges::find(kRowKeys, member.Key()) == std::end(kRowKeys))
                Fault(member, fmt::format("unknown key \"{}\" in a row", member.Key()));
        SavableItemData record;
        const ShippedGarment garment = row["garment"] ? ShippedGarment::Read(row["garment"].Text()) : ShippedGarment();
        if (!garment.fault.empty())
            return Fault(row, garment.fault), std::nullopt;
        record.prefabName = row["garment"] ? garment.prefabName : row["is"].Text();
        // The cast gives null both for a missing asset and for one that is not a template. The
        // template itself is never placed; it is only asked what it can save and hold.
        const auto* prefab =
            dynamic_cast<engine::Template*>(engine::Assets::Load(SavableItemLoader::GetPrefabPath(record.prefabName)));
        const SavableItem* item = prefab ? prefab->Get<SavableItem>() : nullptr;
        if (!item)
            return Fault(row, fmt::format("\"{}\" is not a draggable item", record.prefabName)), std::nullopt;
        // Avatars and garments are exempt from the need for ids.
        if (row["is"] && !item->IsAvatarPrefab() && !HasIds(*item))
            Fault(row, fmt::format("\"{}\" has no ids in its name, as \"I_12_0_Cup\" has", record.prefabName));

        record.version = static_cast<float>(row["version"].Number(kFirstVersion));
        record.id = IdOf(row, record);
        record.isInsideOtherObject = isInside;
        const auto at = [&](size_t axis) { return static_cast<float>(row["at"][axis].Number()); };
        // Inside a container the height has no influence on the depth, only the order of the rows.
        record.position = {at(0), at(1), (isInside ? 0 : at(1) * kDepthPerHeight) - number * kDepthStep};
        if (!garment.record.empty())
            record.componentsData[std::string(SavableItemLoader::STYLING_ITEM_DATA_COMPONENT_NAME)] = garment.record;
        // Moves the garment so that its hook point lies on the container's origin: a hook point of
        // (0, 1.2) puts it at y = -1.2. An explicit "at" is taken as it is.
        if (!row["at"] && container && IsHook(*container))
            record.position -= engine::Vec3(garment.hookPoint, 0);
        // Unlike the shift above, this also applies to a garment with its own "at".
        if (garment.opensOnHook && container && IsHook(*container))
            record.componentsData[DragActionStylingItemUnfold::COMPONENT_KEY] = engine::ToJson(FoldedData{false});
        for (const Node state : row["state"]) {
            const std::string key(state.Key());
            if (!item->GetSavableComponent(key))
                Fault(state, fmt::format("{} does not save \"{}\"", record.prefabName, key));
            // The saved form of a component is text, so the row's value is stored as JSON within
            // the record.
            WriteJson(record.componentsData[key], state);
        }
        if (row["plays"] && !item->GetSavableComponent(AvatarDataController::COMPONENT_KEY))
            Fault(row, fmt::format("{} cannot play animations", record.prefabName));
        else if (row["plays"])
            record.componentsData[AvatarDataController::COMPONENT_KEY] = AnimationsRecord(row["plays"]);
        // Must come before "holds", since PutInto indexes this list without checking its size.
        record.containersData.list.resize(item->Containers().size());
        // The things inside are added to the scene's list before their holder, which follows at
        // the end of this method.
        for (const Node held : row["holds"])
            PutInto(held, *item, record);

        if (item->IsAvatarPrefab()) {
            owner.AddAvatar(*file, row);
            // An avatar has a record of its own besides its entry in the scene. It is written
            // after "holds", to include the ids of what the avatar holds, and before the record is
            // moved away.
            owner.AddRecord(record, record.id, file->scene, file->source->name);
        }
        return data.sceneDataObjects.list.emplace_back(std::move(record)).id;
    }

    std::string AnimationsRecord(Node keys) const
    {
        AvatarData record;
        for (const Node key : keys) {
            const std::string path = fmt::format("{}{}", ShippedContents::ANIMATIONS_FOLDER, key.Text());
            // An animation that cannot be found is reported and left out; the others are still
            // recorded.
            if (const auto* animation = dynamic_cast<AnimationData*>(engine::Assets::Load(path)))
                record.animationsInfo.push_back(AnimationInfo::Of(*animation));
            else
                Fault(key, fmt::format("there is no animation \"{}\"", key.Text()));
        }
        return engine::ToJson(record);
    }

    /// Stable as long as the earlier rows of the same file, template and version stay.
    std::string IdOf(Node row, const SavableItemData& record)
    {
        if (row["id"]) {
            std::string id(row["id"].Text());
            // A repeated id is reported but still returned, so the rest of the row is checked as
            // well.
            if (!owner.itemIds.insert(id).second)
                Fault(row, fmt::format("the id \"{}\" is already in use", id));
            return id;
        }
        // Equal rows start from the same seed and take the first count whose id is free: the first
        // ball of a file gets count 0, the second finds that id taken and gets count 1. A new
        // version has a different seed, so rows added under it leave the older ids alone.
        for (int count = 0;; ++count)
            if (std::string id = MakeId(record.prefabName, fmt::format("{} {} {} {}", count, file->source->path,
                                                                       record.prefabName, record.version));
                owner.itemIds.insert(id).second)
                return id;
    }

    void Fault(Node at, const std::string& what) const { owner.faults.Add(file->source->name, at.Line(), what); }

    Shipped& owner;
    const File* file = nullptr;
    // std::less<> lets AddFile search with a string view, without building a string.
    std::map<std::string, Holder, std::less<>> holders;
    size_t looseCount = 0;
};

Shipped::Shipped(const std::vector<Source>& sources, Faults& faults) : faults(faults)
{
    for (const Source& source : sources) {
        if (source.kind != SourceKind::Shipped)
            continue;
        auto parsed = ParseSource(source, faults);
        if (!parsed)
            continue;
        if (!parsed->Root()["things"].IsList())
            faults.Add(source.name, 0, "expected a list \"things\"");
        else
            files.push_back({&source, source.path.substr(0, source.path.find('/')), std::move(*parsed)});
    }
}

void Shipped::AddScene(const engine::Scene& scene, const std::string& source)
{
    // Such a scene gets no record, and files meant for it stay unused, which Finish reports.
    if (std::ranges::none_of(scene.Roots(),
                             [](auto* root) { return root->template GetInChildren<SavableItemsManager>(true); }))
        return;
    // One Room serves the files of the scene together, so they share its holders, its numbering
    // and a single record. A scene without files still gets a record, with empty containers.
    Room room(*this, scene, source);
    for (File& file : files)
        if (file.scene == scene.Name()) {
            room.AddFile(file);
            file.isUsed = true;
        }
    AddRecord(room.data, SceneData::SCENE_DATA_FILE_NAME, scene.Name(), source);
}

void Shipped::AddAvatar(const File& file, Node row)
{
    const std::string id(row["id"].Text());
    // `places` collects the avatars of the rooms and of the slots, so an avatar cannot begin in
    // two places. A rejected one gets no height either.
    if (!PrefabNameExtensions::IsAvatarID(id) || places.IsAvatarExist(id))
        return faults.Add(file.source->name, row.Line(), "an avatar needs a unique \"id\", such as \"Avatar_Ana\"");
    places.avatarSceneInfo.push_back({id, file.scene});
    const bool isToddler = row["is"].Text() == PrefabNameExtensions::AVATAR_TODDLER_NAME;
    // A row without "height" gets 1.5 for a toddler and 1 for another avatar.
    heights.AddAvatarHeightData(static_cast<float>(row["height"].Number(isToddler ? kToddlerHeight : kShortestHeight)),
                                id);
}

std::vector<Product> Shipped::Finish()
{
    for (const File& file : files)
        if (file.scene == AvatarsSceneData::SLOTS_CONTAINER)
            for (const Node row : file.rows.Root()["things"])
                AddAvatar(file, row);
        else if (!file.isUsed)
            faults.Add(file.source->name, 0, fmt::format("there is no room \"{}\"", file.scene));
    if (!places.avatarSceneInfo.empty()) {
        const std::string source = "content/shipped";
        // The same data is stored under two names.
        AddRecord(places, AvatarsSceneData::AVATAR_SCENE_INFO, SaveFolders::AVATARS_SLOTS_DATA, source);
        AddRecord(places, AvatarsSceneData::AVATAR_LOCATIONS, SaveFolders::AVATARS_SLOTS_DATA, source);
        AddRecord(heights, AvatarsHeightData::AVATAR_HEIGHT_DATA, SaveFolders::AVATARS_SLOTS_DATA, source);
    }
    return std::move(products);
}

template <class Record>
void Shipped::AddRecord(const Record& record, std::string_view name, std::string_view folder, const std::string& source)
{
    // The record goes through JSON to become a Document, whose bytes are the product. std::get
    // throws if the text does not parse.
    const auto document = std::get<engine::Document>(engine::Document::Parse(engine::ToJson(record)));
    products.push_back(
        {"resources", DataManager::ResourcePath<Record>(name, folder), "record", document.Bytes(), source});
}

} // namespace content
