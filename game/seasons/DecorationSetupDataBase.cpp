/*
 * Applies one event's changes to the active scene: it spawns a template, shows and hides objects
 * and swaps skeleton skins. SetupDecorations drives it all. The template's name is looked up by
 * scene, turned into a path by PathOf and loaded from a bundle in a routine, so it can appear
 * after the other changes. FindFaults builds its paths with the same PathOf, so it checks exactly
 * what a spawn would ask for.
 */
#include "game/seasons/DecorationSetupDataBase.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/Switches.h"
#include "game/core/names/SceneNames.h"
#include "game/saving/SavableItemsManager.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "game/scenes/ScenesManagement.h"

using engine::Ref;

namespace VidorudIvode {
namespace {

constexpr std::string_view DECORATIONS_SPAWN_PATH = "Assets/Prefabs/LTE/DecorationsPrefabs/";
constexpr AssetBundleNames ASSET_BUNDLE_NAME = AssetBundleNames::LTEProps;
constexpr std::string_view PREFAB_EXTENSION = ".prefab";

// The event's name is the folder: for None and the prefab name "Tree" the path ends in
// DecorationsPrefabs/None/Tree.prefab. Renaming an event therefore means renaming its folder.
std::string PathOf(SeasonalEvent event, const std::string& prefabName)
{
    return fmt::format("{0}{1}/{2}{3}", DECORATIONS_SPAWN_PATH, engine::NameOf(event), prefabName, PREFAB_EXTENSION);
}

/// The template is laid out around the world's origin.
engine::Routine SpawnDecorations(std::string path, Ref<engine::Object> parent)
{
    // The path and parent are taken by value because the routine outlives the call that started
    // it.
    const auto prefab =
        co_await AssetBundles::AssetsBundleWrapper::LoadAsset<engine::Template>(std::move(path), ASSET_BUNDLE_NAME);
    if (!prefab)
        co_return;
    const engine::Object& decorations = engine::Copy(prefab->Root(), engine::Vec3(), parent.Get());
    // This has to follow the copy, as it works on the objects that were just added. Scenes without
    // an items manager skip it.
    if (auto* savable = SavableItemsManager::Instance())
        savable->RestoreAddedObjects(decorations);
}

} // namespace

void EventPrefabNameSO::Fields(engine::FieldVisitor& f) { f("prefabName", prefabName); }

void EventSceneDecorationsPrefabNameMap::Fields(engine::FieldVisitor& f)
{
    f("SeasonalEventType", SeasonalEventType);
    f("prefabNamesBySceneNameMap", prefabNamesBySceneNameMap);
}

const EventPrefabNameSO* EventSceneDecorationsPrefabNameMap::TryGetPrefabNameFromScene(SceneNames scene) const
{
    const auto* entry = prefabNamesBySceneNameMap.Find(scene);
    // Null also when the scene has an entry whose reference is empty.
    return entry ? entry->Get() : nullptr;
}

std::vector<std::string> EventSceneDecorationsPrefabNameMap::FindFaults() const
{
    std::vector<std::string> faults;
    // Entries with an empty reference are passed over, not reported as faults.
    for (const auto& [scene, entry] : prefabNamesBySceneNameMap)
        if (const std::string path = entry ? PathOf(SeasonalEventType, entry->PrefabName()) : "";
            entry && !engine::Assets::Exists(path))
            faults.push_back(fmt::format("there is no template \"{}\"", path));
    return faults;
}

void SpineSkinSwapData::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("eventSkinName", eventSkinName);
}

void SpineSkinSwapData::ApplyEventSkin() const
{
    // A swap without a skeleton or skin name leaves the scenery as it is.
    if (skeletonAnimation && !eventSkinName.empty())
        skeletonAnimation->SetSkin(eventSkinName);
}

void DecorationSetupDataBase::Fields(engine::FieldVisitor& f)
{
    f("decorationObjects", decorationObjects);
    f("gameObjectsToHide", gameObjectsToHide);
    f("sceneDecorationsPrefabNameMap", sceneDecorationsPrefabNameMap);
    f("spawnParent", spawnParent);
    f("spineSkinSwapDataList", spineSkinSwapDataList);
}

void DecorationSetupDataBase::SetupDecorations(engine::Component& owner) const
{
    SpawnAllDecorations(owner);
    SetShown(decorationObjects, true);
    SetShown(gameObjectsToHide, false);
    for (const SpineSkinSwapData& swap : spineSkinSwapDataList)
        swap.ApplyEventSkin();
}

void DecorationSetupDataBase::SpawnAllDecorations(engine::Component& owner) const
{
    // GetFullPath reads the map without a check of its own, so this return must stay ahead of it.
    if (!sceneDecorationsPrefabNameMap)
        return;
    // The template is chosen by the scene that is active now, not by the one active when the
    // bundle arrives.
    const SceneNames scene = ScenesManagement::GetActiveSceneNameEnum();
    if (const auto* entry = sceneDecorationsPrefabNameMap->TryGetPrefabNameFromScene(scene))
        owner.StartRoutine(SpawnDecorations(GetFullPath(entry->PrefabName()), spawnParent));
}

std::string DecorationSetupDataBase::GetFullPath(const std::string& prefabName) const
{
    return PathOf(sceneDecorationsPrefabNameMap->SeasonalEventType, prefabName);
}

} // namespace VidorudIvode
