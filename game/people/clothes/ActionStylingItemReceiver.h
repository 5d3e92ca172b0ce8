#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"
#include "game/people/animation/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <memory>
#include <vector>

namespace VidorudIvode {

class ActionStylingItemProvider;

/// On an avatar: puts on a garment that is dropped on it, and drops what that replaces.
class ActionStylingItemReceiver final : public ActionBase {
public:
    /// False, with nothing changed, when the age or the category does not suit.
    bool TryStartActionFromAnimation(ActionStylingItemProvider& provider);

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    using Items = std::vector<std::shared_ptr<ItemBaseSO>>;

    SavableAvatar& Avatar() const;
    bool Accepts(const ActionStylingItemProvider& provider) const;
    Items ItemsReplacedBy(const ItemBaseSO& item) const;
    void Dress(ActionStylingItemProvider& provider);
    void DropReplaced(ItemBaseSO& replaced, engine::Vec2 from) const;

    std::vector<Category> receivingItemCategories;
};

} // namespace VidorudIvode
