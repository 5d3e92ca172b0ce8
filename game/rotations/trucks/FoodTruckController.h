#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

struct DropArea;

/// One food truck: who sits in it, and how it arrives and leaves. All record changes wait for the room's save.
class FoodTruckController final : public engine::Component {
public:
    static constexpr const char* AVATAR_ID_INSIDE_TRUCK = "avatars_inside_truck"; // shared by all trucks

    SavableStaticContainer& GetSavableStaticContainer() const { return *savableStaticContainer; }

    /// For a change after the room was restored: brings its contents into the room.
    void Load() const;
    /// The reverse: writes its contents to their records and takes them out of the room.
    void Unload();

    // These work on records: no truck's contents may be loaded.
    /// Sends whoever was seated in any truck to the avatar bar, but for this truck's vendor.
    void SendAvatarsHome() const;
    /// Puts the player's things on the ground, and sends avatars that are in it without a seat to the bar.
    void ReturnLeftBehind(const DropArea& area, bool isRoomRestored) const;
    /// Restores its shipped contents and its vendor. `keepVendorInPlay` leaves him alone if he is in the room or the
    /// bar. Returns what the player had dressed him in.
    std::vector<DressUpItemData> ResetTruckData(bool keepVendorInPlay) const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnAvatarPlaced(ItemBase& item);
    void OnAvatarRemoved(ItemBase& item);
    bool IsVendorInPlay() const;
    void ResetVendorRecord() const;

    std::vector<engine::Ref<PlacementBase>> avatarPlacement; // one for each seat
    engine::Ref<SavableStaticContainer> savableStaticContainer;
    std::string truckAvatarID; // the vendor
};

} // namespace VidorudIvode
