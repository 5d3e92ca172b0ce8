#pragma once

#include "game/care/CareProvider.h"
#include "game/care/CareReceiver.h"
#include "game/care/Palettes.h"

#include <vector>

namespace engine {
class SpriteRenderer;
}

namespace VidorudIvode {

class ClickClosableContainerBase;

/// On a makeup box: what a brush picks up while the lid is open.
class ActionMakeupBrushItemProvide final : public CareProvider {
public:
    ItemBaseSO* DressUpItem() const { return dressUpItem.Get(); }
    PaletteList Palettes() const { return palettes.empty() && palette ? PaletteList{palette} : palettes; }

    bool CanInteractWith(ItemBase& other) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ItemBaseSO> dressUpItem;
    PaletteList palettes;
    engine::Ref<ColorPalette> palette; // in place of an empty list
    engine::Ref<ClickClosableContainerBase> container;
};

/// On a brush: loads it from an open box after a short dip. The load is not saved.
class ActionMakeupBrushItemReceive final : public DelayedAction {
public:
    /// Loads it at once, unless it does not take the item's category.
    void SetupItem(ItemBaseSO* item, PaletteList newPalettes);
    ItemBaseSO* DressUpItem() const { return dressUpItem.Get(); } // null while it is clean
    const PaletteList& Palettes() const { return palettes; }

    bool CanInteractWith(ItemBase& box) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void Perform(ItemBase& box) override;

private:
    std::vector<Category> receivingItemCategories;
    engine::Ref<engine::SpriteRenderer> colorSpriteRenderer; // the tip

    engine::Ref<ItemBaseSO> dressUpItem;
    PaletteList palettes;
};

/// On a brush: lets it act on avatars once it is loaded.
class ActionMakeupBrushProvide final : public CareProvider {
public:
    ActionMakeupBrushItemReceive* BrushItemReceiver() const { return brushItemReceiver.Get(); }
    bool IsLoaded() const { return brushItemReceiver && brushItemReceiver->DressUpItem(); }

    bool CanInteractWith(ItemBase& other) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ActionMakeupBrushItemReceive> brushItemReceiver;
};

/// On an avatar: puts on what a brush is loaded with.
class ActionDressUpBrushReceive final : public CareReceiver {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void AddDressUpItem(ItemBaseSO& item, const PaletteList& palettes);

    std::vector<Category> receivingItemCategories;
    float combineAfter = 0.45f;
};

} // namespace VidorudIvode
