#pragma once

#include "engine/scene/Component.h"
#include "game/saving/SceneData.h"

#include <set>
#include <string>
#include <vector>

namespace VidorudIvode {

/// Copies the shipped contents into the player's data: everything on first launch, only the additions after an update.
/// Processes all scenes in Created, before the first one loads.
class DefaultItemsLoader final : public engine::Component {
public:
    /// Copies all shipped contents into a scene that was never filled or is being reset, and only newer contents into
    /// one filled by another game version. False if there was nothing to do.
    static bool TryCopyDefaultData(const std::string& sceneName);
    /// The same for avatars and for the items in the avatar bar.
    static void TryCopyAvatarsData();
    /// The initial record of a predefined avatar; nullopt for a player-made one.
    static std::optional<SavableItemData> ShippedAvatar(const std::string& avatarID);
    /// Refills one static container with its shipped items, under new ids.
    static void TryCopyStaticContainerData(const std::string& sceneName, const std::string& itemID);

    /// Appends the reset version, so that restored items get new ids. Avatar ids are unchanged.
    static std::string GetIdWithNewVersion(const std::string& id, int version);
    /// The player's newest copy of a shipped item: each reset makes another.
    static std::optional<SavableItemData> LatestCopy(const std::string& shippedId, const std::string& sceneName);
    static int ResetVersion(const std::string& sceneName);
    /// Durably marks the scene for a reset, which the next TryCopyDefaultData performs.
    static void BeginReset(const std::string& sceneName);

    void Created() override;

private:
    static void RelistGifts();
    static void ForgetLostRecords();
    static void StoreDataVersion();
};

} // namespace VidorudIvode
