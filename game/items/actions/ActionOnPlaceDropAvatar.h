#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// For items that avatars ride in, on or behind: those in the listed containers are dropped when the item is placed on
/// something, and none can get in there meanwhile. Whitelisted receivers are exempt.
class ActionOnPlaceDropAvatar final : public FlagAction {
public:
    /// Whether avatars may get into that container of the item now.
    bool CanAddAvatar(const ItemsContainer* into) const;
    /// Call when the item is being placed on `receiver`.
    void TryDropAvatar(ItemBase& receiver);
    bool IsWhitelisted(ItemBase& receiver) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<ItemsContainer>> containers; // those that hold avatars
    bool hasWhitelist = false;
    engine::Ref<ItemIDMapperContainer> whitelist;
};

/// Sets its item's riders down when the item is put into an avatar's hand, or onto something held there.
class DropAvatarIfPlacedOnOtherAvatarChain final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void OnItemPlaced(PlacementReactionData& reaction);
    bool IsHeldByAvatar() const;

    engine::Ref<ItemBase> selfItem;
    std::vector<engine::Ref<ItemsContainer>> containers; // those that hold avatars
};

} // namespace VidorudIvode
