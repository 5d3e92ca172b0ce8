#pragma once

#include "engine/assets/Asset.h"
#include "engine/assets/Pack.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace engine {

struct Problem;

/// How one kind of pack entries becomes an asset. `begin` may leave the rest to `read`: by then it
/// can be found under its path, and so can whatever was begun for it or waits for it.
struct AssetKind {
    std::unique_ptr<Asset> (*begin)(const Pack::Entry& entry);
    void (*read)(Asset& asset, const Pack::Entry& entry) = nullptr;
};

/// Content by path. It is loaded when first asked for and stays until its pack is closed.
class Assets {
public:
    /// Packs are searched in the order in which they were opened.
    static void Open(std::shared_ptr<Pack> pack);
    /// Unloads all that came from it.
    static void Close(const std::shared_ptr<Pack>& pack);

    /// None, with one line in the log for each path, when there is no such content or it is of
    /// another type. A template also answers to its name alone: "I_12_0_Cup".
    template <class T>
    static T* Find(std::string_view path)
    {
        auto* asset = dynamic_cast<T*>(Load(path));
        if (!asset)
            ReportMissing(path);
        return asset;
    }
    /// The same without a word.
    static Asset* Load(std::string_view path);
    static bool Exists(std::string_view path);
    /// The paths below a folder, sorted.
    static std::vector<std::string> List(std::string_view folder);
    static std::span<const char> Bytes(std::string_view path); // as they stand in the pack

    static void AddKind(std::string kind, AssetKind how);
    /// What is shown in place of a missing asset of this type, so that the fault can be seen.
    static void AddStandIn(const std::type_info& type, Asset* (*standIn)());
    static Asset* StandInFor(const std::type_info& type);
    static void ReportMissing(std::string_view path);

    /// What is wrong in a piece of content: a line in the log each.
    static void Report(std::string_view path, const std::vector<Problem>& problems);
    /// The content builder's way: `take` hears of problems in place of the log, and nothing stands
    /// in for what is missing.
    using TakeProblem = std::function<void(std::string_view path, const Problem& problem)>;
    static void Check(TakeProblem take);

    /// "template", "scene", "data": what the core itself reads.
    static void AddCoreKinds();
};

} // namespace engine
