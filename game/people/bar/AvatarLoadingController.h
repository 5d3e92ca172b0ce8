#pragma once

#include "game/items/Forward.h"
#include "game/people/bar/Forward.h"
#include "game/saving/Forward.h"

#include <string>

namespace VidorudIvode {

struct ContainerData;

/// Makes a pooled avatar object the avatar of a record, with all that it carries.
class AvatarLoadingController {
public:
    explicit AvatarLoadingController(AvatarPoolController& pool) : avatarPoolController(pool) {}

    /// It joins the row at its right end; the caller gives it its position.
    SavableAvatar& LoadAvatar(const SavableItemData& record);
    /// Raises no events, and ends the item's flight.
    static void RemoveItemFromLastContainer(ItemBase& item);

private:
    void Dress(SavableAvatar& avatar, const SavableItemData& record, float figureScale);
    bool LoadCarriedItem(const std::string& id, const ContainerData& hand);
    SavableItem* PutIntoHand(const SavableItemData& record, const ContainerData& hand);

    AvatarPoolController& avatarPoolController;
};

} // namespace VidorudIvode
