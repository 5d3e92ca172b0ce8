#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <set>
#include <string>
#include <vector>

namespace VidorudIvode {

class MannequinController;
struct DropArea;

struct MannequinCollectionData {
    std::vector<Category> categoriesData;
    std::vector<DressUpItemData> itemsData; // the pieces in those categories, with their colours

    void Forget(Category category);
    void Fields(engine::FieldVisitor& f);
};

/// Remembers what the player has put on a collection's mannequin, which saves nothing itself: puts it on again at each
/// visit, and hands it back when the collection leaves.
class MannequinItemsChangeData final : public engine::Component, public SavableComponent<MannequinCollectionData> {
public:
    /// Drops copies of the player's pieces, then forgets them. Works before the mannequin is dressed, too.
    void DropItems(const DropArea& area, bool animate);
    void ResetData();

    MannequinCollectionData State() const override;
    void Restore(const MannequinCollectionData& record) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void OnMannequinLoaded();
    void OnItemAdded(ItemBaseSO& item, bool isSingleChange);
    void OnItemRemoved(ItemBaseSO& item);
    void OnItemColorChanged(Category category);

    engine::Ref<MannequinController> mannequinController;
    engine::Ref<engine::Object> customSpawnOrigin; // optional
    std::vector<Category> defaultCategories;       // empty: those of the mannequin's default items

    MannequinCollectionData activeCollectionData;
    std::set<std::string> wornDefaults; // ids of the shipped pieces that have not come off in this visit
    ComponentState componentState = ComponentState::Unmodified;
};

} // namespace VidorudIvode
