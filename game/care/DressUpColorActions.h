#pragma once

#include "game/care/CareProvider.h"
#include "game/care/CareReceiver.h"
#include "game/care/Palettes.h"

#include <vector>

namespace VidorudIvode {

/// On a hair spray or a pencil: recolours what is worn.
class ActionDressUpItemColorProvide final : public CareProvider {
public:
    const PaletteList& ColorPalettes() const { return colorPalettes; }
    const std::vector<Category>& Categories() const { return categories; }
    ItemBaseSO* DefaultDressUpItem() const { return defaultDressUpItem.Get(); }
    float Delay() const { return delay; }
    /// Without palettes they keep their colour.
    void SetParticlesColor(engine::ParticleSystem& particles) const;

    bool CanInteractWith(ItemBase& other) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    PaletteList colorPalettes;
    std::vector<float> sliderValues; // written into the shared palettes: an item with these needs palettes of its own
    std::vector<Category> categories;
    engine::Ref<ItemBaseSO> defaultDressUpItem; // put on first where nothing, or another variant, is worn
    float delay = 0;
};

/// On an avatar: lets those items recolour the categories that both list.
class ActionDressUpItemColorReceive : public CareReceiver {
public:
    /// The whole change at once, with sound and particles and without analytics.
    void ChangeDressUpItemColor(const ActionDressUpItemColorProvide& provider);

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    /// Recolours, then reports.
    virtual void SetColor(ActionDressUpItemColorProvide& provider);
    /// Recolours one category, and saves that under the wearer's id.
    virtual void SetCategoryItemColor(Category category, const PaletteList& palettes, ItemBaseSO* defaultItem);

private:
    std::vector<Category> SharedCategories(const ActionDressUpItemColorProvide& provider) const;

    std::vector<Category> categories;
};

} // namespace VidorudIvode
