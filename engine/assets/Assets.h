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

/// Loader for one kind of pack entry. `begin` creates the asset. The optional `read` runs once it and all other assets
/// being created can be found by path, so assets may refer to each other.
struct AssetKind {
    std::unique_ptr<Asset> (*begin)(const Pack::Entry& entry);
    void (*read)(Asset& asset, const Pack::Entry& entry) = nullptr;
};

/// Asset lookup by path. An asset is loaded on first use and cached until its pack is closed.
class Assets {
public:
    /// Packs are searched in the order in which they were opened.
    static void Open(std::shared_ptr<Pack> pack);
    /// Unloads all assets that came from the pack.
    static void Close(const std::shared_ptr<Pack>& pack);
    static void FreePages(); // of all packs

    /// Null if the asset is missing or has another type; this is logged once per path. A template can also be found by
    /// its bare name: "I_12_0_Cup".
    template <class T>
    static T* Find(std::string_view path)
    {
        auto* asset = dynamic_cast<T*>(Load(path));
        if (!asset)
            ReportMissing(path);
        return asset;
    }
    /// Like Find, but untyped and without logging a missing asset.
    static Asset* Load(std::string_view path);
    static bool Exists(std::string_view path);
    /// The paths below a folder, sorted.
    static std::vector<std::string> List(std::string_view folder);
    static std::span<const char> Bytes(std::string_view path); // raw pack data

    static void AddKind(std::string kind, AssetKind how);
    /// Registers a visible placeholder for missing assets of this type.
    static void AddStandIn(const std::type_info& type, Asset* (*standIn)());
    static Asset* StandInFor(const std::type_info& type);
    static void ReportMissing(std::string_view path);

    /// Logs each problem found in the content at `path`.
    static void Report(std::string_view path, const std::vector<Problem>& problems);
    /// Validation mode for the content builder: problems go to `take` instead of the log, and missing assets get no
    /// placeholder.
    using TakeProblem = std::function<void(std::string_view path, const Problem& problem)>;
    static void Check(TakeProblem take);
    static bool IsChecking();

    /// Registers the kinds "template", "scene" and "data".
    static void AddCoreKinds();
};

} // namespace engine
