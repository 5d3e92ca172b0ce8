#pragma once

#include "engine/core/Vec.h"
#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

class ItemBase;
class SavableItem;

/// How AvatarSceneInfo::TrySaveAvatarData writes a record.
struct AvatarSaveOptions {
    bool updateOnlyItemsInContainer = false; // the rest of the stored record stays as it is
    bool forceSave = false;                  // also if the avatar has not changed
    std::optional<engine::Vec3> position;    // on the floor, instead of where the avatar is now
};

/// The scene that one avatar is in.
struct AvatarSceneInfo {
    std::string avatarID;
    std::string sceneName; // or AvatarsSceneData::SLOTS_CONTAINER

    std::optional<SavableItemData> GetAvatarData() const;
    /// Writes the avatar's record if it has changed. The entry takes a non-empty scene name either way.
    void TrySaveAvatarData(SavableItem& avatar, const std::string& newSceneName, const AvatarSaveOptions& options = {});
    void Fields(engine::FieldVisitor& f);
};

/// The locations of all avatars, player-made and shipped.
struct AvatarsSceneData {
    static constexpr const char* SLOTS_CONTAINER = "slots"; // the avatar bar
    static constexpr const char* AVATAR_SCENE_INFO = "avatar_scene_info";
    static constexpr const char* AVATAR_LOCATIONS = "avatars_orginal_locations"; // initial locations

    std::vector<AvatarSceneInfo> avatarSceneInfo;

    const AvatarSceneInfo* Find(const std::string& avatarID) const;
    AvatarSceneInfo* Find(const std::string& avatarID);
    bool IsAvatarExist(const std::string& avatarID) const { return Find(avatarID) != nullptr; }
    bool IsAvatarExistInSameScene(const std::string& avatarID) const;
    /// Empty if there are no entries.
    std::string GetRandomAvatarID(bool removeFromList);
    void SortBySceneNameAndAvatarID();
    /// Keeps the first entry of each avatar.
    void RemoveDuplicateAvatars();
    void Fields(engine::FieldVisitor& f);
};

/// Tracks every avatar's scene. This record, not a scene's item list, decides which avatars a scene loads.
class AvatarsSceneDataManager {
public:
    static AvatarsSceneData& LoadData();
    /// Reloads from storage. Null if there is no record.
    static const AvatarsSceneData* LoadLatestAvatarsSceneData();
    static void SaveSceneInfoData(const AvatarsSceneData& record);
    static const std::vector<AvatarSceneInfo>& GetAvatarSceneInfo() { return LoadData().avatarSceneInfo; }
    static bool IsAvatarExistInSameScene(const std::string& avatarID);
    /// Also false if the id is not an avatar's.
    static bool IsAvatarInOtherScene(const std::string& id);

    // Changes memory only; written when the scene is saved.
    static void SetAvatarsSceneName(const ItemBase& avatar, const std::string& sceneName);
    static void SetAvatarsSceneName(const std::string& avatarID, const std::string& sceneName);
    static void AddAvatarToSlotsContainer(const ItemBase& avatar);
    static void UpdateAvatarScene(const ItemBase& item); // assigns an avatar to the active scene
    /// Queues the avatar's move to a position in another scene. It is applied, with held items, at the next save.
    static void MoveAvatarToOtherScene(ItemBase& avatar, const std::string& sceneName, engine::Vec3 desiredPosition);
    /// Assigns every avatar in the item's tree, including the item itself and carried avatars, to that scene.
    static void SendPeople(ItemBase& item, const std::string& sceneName);

    static void ForgetDepartures(); // call when a new scene starts
    /// The ids of those who came through a door into this scene. Forgets them.
    static std::vector<std::string> TakeArrivals();

    /// Saves this scene's avatars and the locations of all avatars.
    static void SaveData();

private:
    static bool IsInAvatarBar(const ItemBase& avatar);
    static void SaveLoadedAvatars();
    static void SaveDepartures();
};

} // namespace VidorudIvode
