#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// For what people can ride in or on: they get off when it is put somewhere, and nobody gets on while
/// it stands there. Some receivers take it with them.
class ActionOnPlaceDropAvatar final : public FlagAction {
public:
    /// Whether people may get on now.
    bool CanAddAvatar() const;
    /// The item is being put onto another.
    void TryDropAvatar(ItemBase& receiver);

    void Fields(engine::FieldVisitor& f) override;

private:
    bool IsWhitelisted(ItemBase& receiver) const;

    std::vector<engine::Ref<ItemsContainer>> containers; // that hold people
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
    std::vector<engine::Ref<ItemsContainer>> containers; // that hold people
};

} // namespace VidorudIvode
