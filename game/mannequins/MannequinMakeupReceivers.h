#pragma once

#include "game/care/CareReceiver.h"
#include "game/care/DressUpColorActions.h"
#include "game/care/Palettes.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ActionDressUpItemProvide;
class MannequinController;

/// What a mannequin's receivers of makeup and of brushes share.
class MannequinMakeupReceiver : public CareReceiver {
public:
    bool ContainsCategory(Category category) const;

    std::string MannequinID; // set by the controller

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Puts the item on unless it is worn, colours it and saves it. False for a category that is not listed.
    bool Apply(ItemBaseSO* item, const PaletteList& palettes, std::optional<engine::Color> tint);

    engine::Ref<MannequinController> mannequinController;

private:
    std::vector<Category> receivingItemCategories;
};

/// On a mannequin: applies makeup and wipes.
class ActionMannequinDressUpItemReceive final : public MannequinMakeupReceiver {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void ApplyProvider(const ActionDressUpItemProvide& provider);
    void RemoveItems(const std::vector<Category>& categories);

    // What a wiped face gets back. A faceless figure has neither.
    engine::Ref<ItemBaseSO> defaultLipsSO;
    engine::Ref<ItemBaseSO> defaultEyelashesSO;
};

/// On a mannequin: puts on what a brush is loaded with.
class ActionMannequinDressUpBrushReceive final : public MannequinMakeupReceiver {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    float combineAfter = 0.45f;
};

/// On a mannequin: lets sprays and pencils recolour what it wears.
class ActionMannequinDressUpItemColorReceive final : public ActionDressUpItemColorReceive {
public:
    std::string MannequinID; // set by the controller

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    void SetColor(ActionDressUpItemColorProvide& provider) override { ChangeDressUpItemColor(provider); }
    void SetCategoryItemColor(Category category, const PaletteList& palettes, ItemBaseSO* defaultItem) override;

private:
    engine::Ref<MannequinController> mannequinController;
};

} // namespace VidorudIvode
