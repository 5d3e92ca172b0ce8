#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/Forward.h"
#include "game/core/names/SceneNames.h"
#include "game/items/Forward.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Delivery {

/// Item templates; what the station orders, shows and restocks.
using ItemTemplates = std::vector<engine::Ref<VidorudIvode::ItemDraggable>>;

/// Null when there is no such template. The bundle of items must be loaded.
VidorudIvode::ItemDraggable* FindItemTemplate(const std::string& prefabName);

/// The templates that may be ordered from one scene, or restocked for it.
class DeliveryItemsSO final : public engine::Asset {
public:
    // Up to that many distinct templates, at random.
    ItemTemplates GetAvailableItems(int preferredCount); // that the scene holds now
    ItemTemplates GetMissingItems(int preferredCount);   // of which it holds fewer than it was shipped with
    ItemTemplates GetRandomItems(int count);             // that it was shipped with

    /// One entry for each allowed item that the scene holds now.
    ItemTemplates GetCurrentSceneItems();
    bool IsOfActiveScene() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    using Amounts = std::map<std::string, int>; // by template name; only allowed ones

    static ItemTemplates Draw(const Amounts& amounts, int count);
    void Count(const std::string& prefabName, Amounts& amounts) const;
    Amounts CurrentAmounts();
    const Amounts& SavedAmounts();
    const Amounts& ShippedAmounts();

    VidorudIvode::SceneNames itemsScene = VidorudIvode::SceneNames::ZudUveRavazoMain;
    std::vector<std::string> allowedItemPrefabNames;

    std::optional<Amounts> filteredOriginalSceneItemsAmounts;
    Amounts savedAmounts;
    engine::Ref<engine::Scene> savedAmountsVisit; // another scene's records do not change while this one is loaded
};

} // namespace Delivery
