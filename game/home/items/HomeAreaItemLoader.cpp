/*
 * Brings a home's furniture back from its saved records. A record is first matched by id with an
 * object of the scene; failing that, the path in its home area data leads to a template in the
 * Decor bundle, which is copied to the saved position. The copy then takes in the rest of the
 * record and is registered for saving. Containers take a separate entry point but share the lookup
 * and the copying.
 */
#include "game/home/items/HomeAreaItemLoader.h"

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/home/items/HomeAreaSavableComponent.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/scenes/AssetsBundleWrapper.h"
#include "services/base/SavedData.h"

using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {

/// Installs from before this version code may have stored paths with folders.
constexpr int FLAT_PATHS_VERSION = 4'000'000;

const AssetBundleController* DecorBundle()
{
    return AssetBundles::AssetsBundleWrapper::Controller(AssetBundleNames::Decor);
}

void WarnOfMissingContainer(const SavableStaticItemData& record)
{
    engine::LogWarning("container '{}' not exist in scene {}", record.id, engine::Scenes::Active().Name());
}

} // namespace

engine::Routine HomeAreaItemLoader::WaitForDecor()
{
    // With no Decor controller the routine ends at once, and later lookups find no template.
    if (const AssetBundleController* bundle = DecorBundle())
        co_await bundle->WaitUntilLoaded();
}

std::string HomeAreaItemLoader::GetFullPath(std::string_view storedPath)
{
    // Cuts everything up to the last slash, so Sofas/Red/Sofa.prefab becomes Sofa.prefab. Without
    // a slash, npos + 1 wraps to 0 and nothing is cut.
    if (Kivorra::SavedData::FirstLaunchVersionCode() < FLAT_PATHS_VERSION)
        storedPath.remove_prefix(storedPath.rfind('/') + 1);
    return std::string(ITEMS_PATH).append(storedPath);
}

void HomeAreaItemLoader::LoadHomeAreaStaticItems(const std::vector<SavableStaticItemData>& records,
                                                 std::vector<Ref<SavableStaticItem>> staticItems)
{
    // All home items are hidden first and those with a record shown again below; in the reverse
    // order the restored ones would vanish too. Other static objects keep their active state.
    for (const Ref<SavableStaticItem>& object : staticItems)
        if (object && object->Get<ItemHomeArea>())
            object->GetObject().SetActive(false);
    for (const SavableStaticItemData& record : records)
        if (SavableStaticItem* object = SavableIDs::Find(record.id)) {
            if (object->Get<ItemHomeArea>())
                object->GetObject().SetActive(true);
            object->OnLoaded(record);
        } else {
            // No object has this id, as with furniture that was added by the player and is not
            // part of the scene.
            LoadHomeAreaSavableStaticItem(record);
        }
}

void HomeAreaItemLoader::LoadHomeAreaSavableStaticItem(const SavableStaticItemData& record)
{
    ItemHomeArea* item = LoadHomeAreaItem(record);
    if (!item)
        return;
    SavableStaticItem* savable = item->GetSavableStaticItem();
    if (!savable || savable->As<SavableStaticContainer>()) { // it would be saved a second time, as a container
        // The copy is already in the scene by now, so giving up on the record means removing it as
        // well.
        engine::DestroyNow(item->GetObject());
        return WarnOfMissingContainer(record);
    }
    // The saved state goes in before the item joins the list of things to save.
    savable->OnLoaded(record);
    SavableItemsManager::Instance()->AddSavableStaticItemToSavableList(savable);
}

SavableStaticContainer*
HomeAreaItemLoader::LoadHomeAreaSavableStaticItemContainer(const SavableStaticContainerData& record)
{
    ItemHomeArea* item = LoadHomeAreaItem(record);
    if (!item) {
        engine::LogWarning("container '{}' not loaded {}", record.id, engine::Scenes::Active().Name());
        return nullptr;
    }
    // The template may be valid furniture and still have no container, in which case the contents
    // have nowhere to go and the copy is destroyed.
    auto* container = item->Get<SavableStaticContainer>();
    if (!container) {
        engine::DestroyNow(item->GetObject());
        WarnOfMissingContainer(record);
        return nullptr;
    }
    container->OnLoaded(record, false, false);
    return container;
}

ItemHomeArea* HomeAreaItemLoader::LoadHomeAreaItem(const SavableStaticItemData& record)
{
    // A record without home area data does not describe furniture that can be recreated; this exit
    // logs nothing itself, unlike the one for a missing template.
    const std::string* json = record.componentsData.Find(HomeAreaSavableComponent::RECORD_KEY);
    if (!json)
        return nullptr;
    HomeAreaData data;
    engine::FromJson(*json, data); // damaged: no path, so no template
    const std::string path = GetFullPath(data.prefabPath);
    const engine::Template* prefab = DecorBundle() ? DecorBundle()->FindHomeAreaItem(path) : nullptr;
    // An unloaded bundle, an unknown path and a template without ItemHomeArea all end here, before
    // anything is copied.
    if (!prefab || !prefab->Get<ItemHomeArea>()) {
        engine::LogWarning("Item was not found on path: {}", path);
        return nullptr;
    }
    auto* item = engine::Copy(prefab->Root(), data.homeAreaPosition).Get<ItemHomeArea>();
    // A restored piece starts outside customization mode.
    item->EnableCustomizationMode(false);
    return item;
}

} // namespace VidorudIvode::HomeCustomization
