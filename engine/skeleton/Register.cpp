/*
 * Adds the skeleton components to the type registry and binds two asset kinds to their loaders. A
 * skeleton is read completely into a SkeletonData, while a skeleton part keeps its document as a
 * tree.
 */
#include "engine/skeleton/Register.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Types.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/BoneHandle.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"
#include "engine/skeleton/SkeletonReader.h"

namespace engine {

namespace {

/// Reads in one step, so that a skeleton that extends this one never sees it half loaded.
std::unique_ptr<Asset> LoadSkeleton(const Pack::Entry& entry)
{
    auto data = std::make_unique<SkeletonData>();
    std::vector<Problem> problems;
    if (const auto document = Document::View(entry.bytes))
        SkeletonReader(*data, {.problems = &problems, .strict = true}).Read(document->Root());
    else
        problems.push_back({0, "the skeleton data is damaged"});
    Assets::Report(entry.path, problems);
    return data;
}

} // namespace

// Call it once for each registry: Types::Entry() asserts that a type is new.
void RegisterSkeletons(Types& types)
{
    types.Add<Skeleton>();
    types.Add<SkeletonPart>();
    types.Add<SkeletonParts>();
    types.Add<BoneFollower>();
    types.Add<BoneHandle>();
    Assets::AddKind("skeleton", {LoadSkeleton});
    Assets::AddKind("skeleton-part", {[](const Pack::Entry& entry) -> std::unique_ptr<Asset> {
                        auto document = Document::View(entry.bytes);
                        return document ? std::make_unique<TreeAsset>(std::move(document)) : nullptr;
                    }});
}

} // namespace engine
