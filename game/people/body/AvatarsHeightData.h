#pragma once

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// The heights of the shipped avatars: adults 0 to 1.1, toddlers 1.5, babies 2.
struct AvatarsHeightData {
    static constexpr const char* AVATAR_HEIGHT_DATA = "avatars_height_data";

    struct AvatarHeightData {
        float alphaValue = 0;
        std::string avatarID;
        void Fields(engine::FieldVisitor& f);
    };
    std::vector<AvatarHeightData> avatarsHeightData;

    void AddAvatarHeightData(float alphaValue, const std::string& avatarID);
    bool HasSavedAvatarHeight(const std::string& avatarID) const { return Find(avatarID) != nullptr; }
    float GetAvatarHeightValue(const std::string& avatarID) const; // 0 if not listed
    bool IsToddlerOrBaby(const std::string& avatarID) const { return GetAvatarHeightValue(avatarID) > 1; }
    /// A random adult's entry, or an empty one if there is none. Removes all toddlers and babies from the list.
    AvatarHeightData GetRandomAvatarID(bool removeFromList);

    void Fields(engine::FieldVisitor& f);

private:
    const AvatarHeightData* Find(const std::string& avatarID) const;
};

} // namespace VidorudIvode
