#pragma once

#include "game/care/CareProvider.h"
#include "game/care/CareReceiver.h"
#include "game/care/Palettes.h"
#include "game/people/animation/Forward.h"
#include "game/people/hands/Forward.h"

#include <vector>

namespace VidorudIvode {

/// On makeup, a mask or wipes: puts a catalogue item on an avatar, takes categories off, or both.
class ActionDressUpItemProvide final : public CareProvider {
public:
    ItemBaseSO* DressUpItem() const { return dressupItem.Get(); } // null on an item that only removes
    const PaletteList& ColorPalettes() const { return colorPalettes; }
    const std::vector<Category>& CategoriesToRemove() const { return categoriesToRemove; }
    float Delay() const { return delay; }
    bool DestroyOnUse() const { return destroyOnUse; }
    /// Destroys the item if it is for one use.
    void TryUseUp() const;

    bool CanInteractWith(ItemBase& other) const override;

    bool BlockInteraction = false;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ItemBaseSO> dressupItem;
    PaletteList colorPalettes;
    float delay = 0.45f;
    std::vector<Category> categoriesToRemove;
    bool destroyOnUse = false;
};

/// On an avatar: applies those items, and saves each as a glam change.
class ActionDressUpItemReceive : public CareReceiver {
public:
    bool ContainsCategory(Category category) const;
    // Clip events call these two directly: each makes its whole change at once, and saves it.
    void AddDressUpItem(ActionDressUpItemProvide& provider, ItemBaseSO* item);
    /// Mouth and eyes go back to those of the outfit; brows and lashes only lose their colour.
    void RemoveItems(const std::vector<Category>& categories);

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    bool TryUseByHand(ItemBase& other) const;
    void SetDressupItem(ActionDressUpItemProvide& provider);
    void RestoreOriginalItem(Category category) const;

    std::vector<Category> receivingItemCategories;
    // With both set, an item that has a dress-up animation goes into the hand, and its clip makes the change.
    engine::Ref<AvatarItemsController> avatarItemsController;
    engine::Ref<HandPlacement> handPlacement;
};

} // namespace VidorudIvode
