/*
 * Asks the bundle wrapper for assets by name, type and bundle, and compares what comes back with
 * an expected path. A load is reduced to a string, the asset's path or "none", so that one
 * comparison covers both outcomes.
 */
#include "engine/render/Sprite.h"
#include "engine/scene/Template.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "tests/support/Play.h"
#include "tests/support/TestContent.h"

using namespace VidorudIvode;
using AssetBundles::AssetsBundleWrapper;
using engine::Ref;
using engine::Template;

namespace {

/// The result of a load that finishes synchronously.
template <class T>
std::string Answer(engine::Task<Ref<T>> load)
{
    // Still stands if the load has not finished when StartRoutine returns, so a late load cannot
    // pass for a missing asset.
    std::string path = "nothing yet";
    // The lambda captures nothing: a routine keeps its parameters until it ends, while captures
    // would die with the temporary lambda.
    engine::StartRoutine([](engine::Task<Ref<T>> awaited, std::string* answer) -> engine::Routine {
        const Ref<T> asset = co_await awaited;
        *answer = asset ? asset->Path() : "none";
    }(std::move(load), &path));
    return path;
}

} // namespace

TEST(AssetBundleTest, TemplatesAreFoundByTheirOldNamesToo)
{
    Play play;
    OpenContent("Scriptable Objects/RenamedItemsDictionary", "data",
                R"({"type": "RenamedItemsDictionary", "fields": {"renamedItems": {"I_9_0_Mug": "I_12_0_Cup"}}})");

    const std::string cup = "Assets/Prefabs/Item/Draggables/I_12_0_Cup.prefab";
    // With the flag set, only the old name leads to the cup; with it clear, the current name does,
    // also with " Variant" behind it.
    for (const auto& [name, isPreset, path] :
         {std::tuple("I_12_0_Cup", false, cup), std::tuple("I_12_0_Cup Variant", false, cup),
          std::tuple("I_9_0_Mug", true, cup), std::tuple("I_12_0_Cup", true, std::string("none"))})
        EXPECT_EQ(Answer(AssetsBundleWrapper::LoadDraggableItem(name, isPreset)), path) << name;

    using enum AssetBundleNames;
    EXPECT_EQ(Answer(AssetsBundleWrapper::LoadAsset<Template>(cup, Items)), cup);
    EXPECT_EQ(Answer(AssetsBundleWrapper::LoadAsset<engine::Sprite>(cup, Items)), "none");
    EXPECT_EQ(Answer(AssetsBundleWrapper::LoadAsset<Template>(cup, Decor)), "none"); // wrong bundle
    EXPECT_EQ(Answer(AssetsBundleWrapper::LoadAsset<Template>(cup, Icons)), "none");
    EXPECT_EQ(Answer(AssetsBundleWrapper::LoadHomeAreaItem("")), "none");
}
