#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/core/records/SavableComponent.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class MannequinController;

struct MannequinItemData {
    std::string ItemID;
    Category category = Category::NPC;

    bool operator==(const MannequinItemData&) const = default;
    void Fields(engine::FieldVisitor& f);
};

/// The record of a mannequin. The colours of its items are glam changes under the mannequin's id.
struct MannequinData {
    std::vector<MannequinItemData> Items;
    bool HasEverLoadedDefaults = false;

    void Fields(engine::FieldVisitor& f);
};

/// Saves what a mannequin wears, and dresses it once a visit: from its record, or the first time in its default items.
class MannequinDataController final : public engine::Component, public SavableComponent<MannequinData> {
public:
    MannequinData State() const override;
    void Restore(const MannequinData& record) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void SwitchedOn() override { LoadWhenDue(); }

private:
    void OnItemsLoaded();
    void LoadWhenDue();
    engine::Routine Load();
    void Dress();
    void LoadSavedItems();

    engine::Ref<MannequinController> mannequinController;
    bool isPartOfCollection = false; // never saved: always starts in its default items

    MannequinData savedData;
    mutable MannequinData lastSave;
    bool areItemsReady = false; // also implies that this has started
    bool isDressed = false;     // until then a save repeats the record
    bool hasProcessedLoading = false;
    engine::RoutineId loading = 0;
};

} // namespace VidorudIvode
