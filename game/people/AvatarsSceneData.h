#pragma once

#include "engine/core/Vec.h"
#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

class ItemBase;

/// Where one person is.
struct AvatarSceneInfo {
    std::string avatarID;
    std::string sceneName; // or AvatarsSceneData::SLOTS_CONTAINER

    std::optional<SavableItemData> GetAvatarData() const;
    void Fields(engine::FieldVisitor& f);
};

/// And all of them, players' and others.
struct AvatarsSceneData {
    static constexpr const char* SLOTS_CONTAINER = "slots"; // the avatar bar
    static constexpr const char* AVATAR_SCENE_INFO = "avatar_scene_info";
    static constexpr const char* AVATAR_LOCATIONS = "avatars_orginal_locations"; // where they begin

    std::vector<AvatarSceneInfo> avatarSceneInfo;

    const AvatarSceneInfo* Find(const std::string& avatarID) const;
    AvatarSceneInfo* Find(const std::string& avatarID);
    bool IsAvatarExist(const std::string& avatarID) const { return Find(avatarID) != nullptr; }
    bool IsAvatarExistInSameScene(const std::string& avatarID) const;
    void Fields(engine::FieldVisitor& f);
};

/// Knows where everyone is. People are in a scene when their place says so, not because that lists them.
class AvatarsSceneDataManager {
public:
    static AvatarsSceneData& LoadData();
    /// Reads it anew; none when there is no record.
    static const AvatarsSceneData* LoadLatestAvatarsSceneData();
    static void SaveSceneInfoData(const AvatarsSceneData& record);
    static const std::vector<AvatarSceneInfo>& GetAvatarSceneInfo() { return LoadData().avatarSceneInfo; }
    static bool IsAvatarExistInSameScene(const std::string& avatarID);
    /// False for what is no person, too.
    static bool IsAvatarInOtherScene(const std::string& id);

    // In memory, until the scene is saved.
    static void SetAvatarsSceneName(const ItemBase& avatar, const std::string& sceneName);
    static void SetAvatarsSceneName(const std::string& avatarID, const std::string& sceneName);
    static void AddAvatarToSlotsContainer(const ItemBase& avatar);
    static void UpdateAvatarScene(const ItemBase& item); // it is here, if it is a person
    /// Sends someone to that point of the other scene, with whatever they hold when this scene is saved.
    static void MoveAvatarToOtherScene(ItemBase& avatar, const std::string& sceneName, engine::Vec3 desiredPosition);
    /// Someone who goes, or all who are in a thing that goes; whoever is carried comes along.
    static void SendPeople(ItemBase& item, const std::string& sceneName);

    static void ForgetDepartures(); // a new scene begins

    /// The people of this scene, and where everyone is.
    static void SaveData();

private:
    static bool IsInAvatarBar(const ItemBase& avatar);
    static void SaveLoadedAvatars();
    static void SaveDepartures();
};

} // namespace VidorudIvode
