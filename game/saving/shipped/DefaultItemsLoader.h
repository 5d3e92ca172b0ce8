#pragma once

#include "engine/scene/Component.h"
#include "game/saving/SceneData.h"

#include <set>
#include <string>
#include <vector>

namespace VidorudIvode {

/// Gives the player what the game comes with: everything at first, and with a new version of the
/// game only what is new in it. Looks at all scenes as it is created, before the first one loads.
class DefaultItemsLoader final : public engine::Component {
public:
    /// A scene that was never filled, or is being reset, gets all its contents; one that another
    /// version of the game filled gets the newer ones. False when there was nothing to do.
    static bool TryCopyDefaultData(const std::string& sceneName);
    /// The same for people, and for what lies in the avatar bar.
    static void TryCopyAvatarsData();
    /// The record that a predefined avatar begins with; none for the player's own.
    static std::optional<SavableItemData> ShippedAvatar(const std::string& avatarID);
    /// Fills one fixed container anew, with things of their own.
    static void TryCopyStaticContainerData(const std::string& sceneName, const std::string& itemID);

    /// Things that come with a reset are others than those that were there before.
    static std::string GetIdWithNewVersion(const std::string& id, int version);
    static int ResetVersion(const std::string& sceneName);
    /// From now on the scene is to be reset, whatever happens.
    static void BeginReset(const std::string& sceneName);

    void Created() override;

private:
    static void RelistGifts();
    static void ForgetLostRecords();
    static void StoreDataVersion();
};

} // namespace VidorudIvode
