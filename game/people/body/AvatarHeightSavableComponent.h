#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Forward.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/records/SavableComponent.h"

namespace VidorudIvode {

class SavableAvatar;

struct AvatarHeightData {
    float alphaValue = 0;
    void Fields(engine::FieldVisitor& f) { f("alphaValue", alphaValue); }
};

/// An avatar's height in its record: 0 to 1 for a grown-up, which has a skeleton set here; 1.5 for a
/// toddler and 2 for a baby, which have `toddlerAvatar` instead.
class AvatarHeightSavableComponent final : public engine::Component, public SavableComponent<AvatarHeightData> {
public:
    static constexpr const char* AVATAR_HEIGHT_COMPONENT_KEY = "avatar_height";

    float GetCurrentAlphaValue() const;
    /// As it was last loaded, set or saved.
    float AlphaValue() const { return alphaValue; }
    void SetHeightAlpha(float value);
    void SetRandomHeight();

    // For the screens that show and edit an avatar without loading it.
    void LoadAvatarHeightData(const std::string& avatarID);
    /// Makes the avatar's record when there is none.
    static void SaveAvatarHeight(const std::string& avatarID, float value, AvatarAgeCategory ageCategory);
    static std::string GetDataJSON(float value);

    AvatarHeightData State() const override;
    void Restore(const AvatarHeightData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    const engine::TrackEntry* HeightEntry() const;

    engine::Ref<engine::Skeleton> skeletonAnimation;
    engine::Ref<SavableAvatar> toddlerAvatar;
    mutable float alphaValue = 0;
};

} // namespace VidorudIvode
