/*
 * Resolves paths to assets, using the open packs, a cache and one loader per kind of entry, all
 * kept in a per-run state. A load finds the entry, creates the asset with the kind's begin
 * function and queues its read step. Queued reads wait until no begin call is in progress, so
 * assets may refer to each other, even in a circle. Problems go to the log or, in checking mode,
 * to a callback.
 */
#include "engine/assets/Assets.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"

#include <algorithm>
#include <map>
#include <set>
#include <typeindex>

namespace engine {

namespace {

struct Loaded {
    std::unique_ptr<Asset> asset;
    // Not owned; Close compares it to find the assets of a pack.
    const Pack* pack;
};

struct State {
    std::vector<std::shared_ptr<Pack>> packs;
    // Keys and values both point into open packs, so Close must erase them before it lets go of
    // the pack.
    std::unordered_map<std::string_view, const Pack::Entry*> byName; // templates
    // Load keeps a reference to an element while nested loads insert more, which a std::map allows
    // because its nodes do not move.
    std::map<std::string, Loaded, std::less<>> loaded;
    int beginning = 0; // nesting depth of AssetKind::begin calls
    std::vector<std::function<void()>> unread;
    std::map<std::string, AssetKind, std::less<>> kinds;
    std::map<std::type_index, Asset* (*)()> standIns;
    std::set<std::string, std::less<>> reported;
    Assets::TakeProblem takeProblem;

    ~State()
    {
        while (!loaded.empty()) // one at a time: a destructor may look up other assets
            loaded.extract(loaded.begin());
    }
};
PerRun<State> state;

// Turns "Rooms/I_12_0_Cup.data" into "I_12_0_Cup". Without a slash, npos + 1 is 0 and nothing is
// cut; without a dot, the whole name stays. Only the last extension goes: "a.b.c" gives "a.b".
std::string_view NameIn(std::string_view path)
{
    path.remove_prefix(path.rfind('/') + 1);
    return path.substr(0, path.rfind('.'));
}

// An exact path in some pack takes precedence over a bare template name.
const Pack::Entry* FindEntry(std::string_view path)
{
    for (const auto& pack : state->packs)
        if (const Pack::Entry* entry = pack->Find(path))
            return entry;
    const auto named = state->byName.find(path);
    return named == state->byName.end() ? nullptr : named->second;
}

/// {"type": "GlobalParamsSO", …its fields}
std::unique_ptr<Asset> BeginData(const Pack::Entry& entry)
{
    const auto document = Document::View(entry.bytes);
    const Node typeName = document ? document->Root()["type"] : Node();
    const std::string_view name = typeName.Text();
    const TypeEntry* type = Types::Known().Find(name);
    // A component's name is no valid data type, so it is reported like an unknown one.
    if (type && type->IsAsset())
        return type->MakeAsset();
    Assets::Report(entry.path, {{typeName.Line(), fmt::format("there is no data type \"{}\"", name)}});
    return nullptr;
}

// Parses the entry again, since the document of BeginData is gone by now. There is no null test:
// this step is queued only if BeginData could read the type and made an asset.
void ReadData(Asset& asset, const Pack::Entry& entry)
{
    const auto document = Document::View(entry.bytes);
    std::vector<Problem> problems;
    ReadFields(ValueOf(asset), document->Root()["fields"], {.problems = &problems, .strict = true});
    Assets::Report(entry.path, problems);
}

std::unique_ptr<Asset> BeginTemplate(const Pack::Entry& entry)
{
    auto document = Document::View(entry.bytes);
    return document ? Template::Begin(std::move(document)) : nullptr;
}

} // namespace

std::string_view Asset::Name() const { return NameIn(path); }

void Assets::Open(std::shared_ptr<Pack> pack)
{
    // emplace keeps an existing name, so of two templates with the same name the one from the pack
    // opened first is found, as with full paths.
    for (const Pack::Entry& entry : pack->Entries())
        if (entry.kind == "template")
            state->byName.emplace(NameIn(entry.path), &entry);
    state->packs.push_back(std::move(pack));
}

void Assets::FreePages()
{
    for (const std::shared_ptr<Pack>& pack : state->packs)
        pack->FreePages();
}

void Assets::Close(const std::shared_ptr<Pack>& pack)
{
    // A name is erased only if it leads to this very entry; the same name from another pack stays.
    for (const Pack::Entry& entry : pack->Entries())
        if (const auto named = state->byName.find(NameIn(entry.path));
            named != state->byName.end() && named->second == &entry)
            state->byName.erase(named);
    // The assets go before the pack, because their documents are views of its bytes.
    std::erase_if(state->loaded, [&](const auto& entry) { return entry.second.pack == pack.get(); });
    std::erase(state->packs, pack);
}

Asset* Assets::Load(std::string_view path)
{
    const Pack::Entry* entry = FindEntry(path);
    if (!entry)
        return nullptr;
    // The key is the entry's full path, so a bare name and the full path give the same asset. A
    // failed load stays cached as null and is not tried again.
    if (const auto known = state->loaded.find(entry->path); known != state->loaded.end())
        return known->second.asset.get();
    const auto kind = state->kinds.find(entry->kind);
    if (kind == state->kinds.end())
        return nullptr;
    // Entered before begin runs: if begin asks for its own path, it gets null instead of recursing
    // without end.
    Loaded& place = state->loaded.emplace(std::string(entry->path), Loaded{nullptr, entry->pack}).first->second;
    ++state->beginning;
    place.asset = kind->second.begin(*entry);
    --state->beginning;
    Asset* asset = place.asset.get();
    if (!asset)
        return nullptr;
    asset->path = entry->path;
    if (const auto read = kind->second.read)
        state->unread.push_back([=] { read(*asset, *entry); });
    // If begin of A loads B and C, their reads wait, then run in the order B, C, A. A load made
    // inside a read finds the depth at 0 and empties the queue itself before it returns, so a
    // circular reference may meet an asset whose fields are not yet read.
    while (state->beginning == 0 && !state->unread.empty()) {
        const auto next = std::move(state->unread.front()); // moved out first: it may load more assets
        state->unread.erase(state->unread.begin());
        next();
    }
    return asset;
}

bool Assets::Exists(std::string_view path) { return FindEntry(path) != nullptr; }

std::vector<std::string> Assets::List(std::string_view folder)
{
    std::vector<std::string> paths;
    // A match must end at a folder boundary: "Data" lists "Data/Cup" but not "Database/Cup".
    for (const auto& pack : state->packs)
        for (const Pack::Entry& entry : pack->Entries())
            if (entry.path.starts_with(folder) &&
                (folder.empty() || folder.ends_with('/') || entry.path[folder.size()] == '/'))
                paths.emplace_back(entry.path);
    std::ranges::sort(paths);
    // Several packs may hold the same path; sorting has put the duplicates side by side.
    paths.erase(std::unique(paths.begin(), paths.end()), paths.end());
    return paths;
}

std::span<const char> Assets::Bytes(std::string_view path)
{
    const Pack::Entry* entry = FindEntry(path);
    return entry ? entry->bytes : std::span<const char>{};
}

void Assets::AddKind(std::string kind, AssetKind how) { state->kinds[std::move(kind)] = how; }
void Assets::AddStandIn(const std::type_info& type, Asset* (*standIn)()) { state->standIns[type] = standIn; }

Asset* Assets::StandInFor(const std::type_info& type)
{
    if (state->takeProblem)
        return nullptr;
    const auto found = state->standIns.find(type);
    return found == state->standIns.end() ? nullptr : found->second();
}

void Assets::ReportMissing(std::string_view path)
{
    // In checking mode the path is not even recorded, so it can still be logged later.
    if (!state->takeProblem && state->reported.emplace(path).second)
        LogError("there is no asset \"{}\" of the expected type", path);
}

void Assets::Report(std::string_view path, const std::vector<Problem>& problems)
{
    for (const Problem& problem : problems)
        if (state->takeProblem)
            state->takeProblem(path, problem);
        else
            LogError("{}:{}: {}", path, problem.line, problem.text);
}

void Assets::Check(TakeProblem take) { state->takeProblem = std::move(take); }
// An empty function compares equal to null, so passing one to Check ends the checking mode.
bool Assets::IsChecking() { return state->takeProblem != nullptr; }

void Assets::AddCoreKinds()
{
    AddKind("template",
            {BeginTemplate, [](Asset& asset, const Pack::Entry&) { static_cast<Template&>(asset).Finish(); }});
    // Has no read step: the asset is complete once it holds its document.
    AddKind("scene", {[](const Pack::Entry& entry) -> std::unique_ptr<Asset> {
                auto document = Document::View(entry.bytes);
                return document ? std::make_unique<TreeAsset>(std::move(document)) : nullptr;
            }});
    AddKind("data", {BeginData, ReadData});
}

/// A template path ("@name") can also resolve to the template's root object or one of its components.
Referable* FindAssetFor(const ReferenceType& type, std::string_view path)
{
    if (path.starts_with('@'))
        path.remove_prefix(1);
    Asset* asset = Assets::Load(path);
    if (const auto* named = dynamic_cast<Template*>(asset); named && !type.isAsset)
        return FindOnObject(named->Root(), type);
    if (asset && (!type.isAsset || type.accepts(asset)))
        return asset;
    Assets::ReportMissing(path);
    return type.isAsset ? Assets::StandInFor(type.wanted()) : nullptr;
}

std::string DisplayName(const Referable& thing)
{
    if (const auto* asset = dynamic_cast<const Asset*>(&thing))
        return asset->Path();
    if (const auto* object = dynamic_cast<const Object*>(&thing))
        return object->Path();
    if (const auto* component = dynamic_cast<const Component*>(&thing))
        return component->GetObject().Path();
    return {};
}

} // namespace engine
