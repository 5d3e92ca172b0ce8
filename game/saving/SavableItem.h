#pragma once

#include "engine/scene/Component.h"
#include "game/avatars/AvatarEnums.h"
#include "game/placement/Forward.h"

#include <string>

namespace VidorudIvode {

/// Gives an object of a scene its own name in saved records.
class SavableStaticItem : public engine::Component {
public:
    /// Made when it is first asked for.
    const std::string& InstanceID();
    bool HasItemID() const { return !id.empty(); }
    void SetRandomItemID();
    /// For a copy, which must not share the id. True when there was one.
    bool TryResetItemIDToNull();

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string id;
};

class SavableItem : public SavableStaticItem {
public:
    /// By which the item is made again.
    const std::string& PrefabName() const { return prefabName; }
    bool IsAvatarPrefab() const { return prefabName == "Avatar" || prefabName == "Avatar_Toddler"; }
    /// The item is gone for good.
    void DeleteRecord();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::string prefabName;
};

class SavableAvatar final : public SavableItem {
public:
    AvatarAgeCategory GetAvatarAgeCategory() const { return avatarAgeCategory; }

    void Fields(engine::FieldVisitor& f) override;

private:
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
};

/// Where a thing lay.
struct SavablePositionData {
    SavablePositionData(const engine::Transform& transform, ItemsContainer* container);

    engine::Ref<ItemsContainer> itemsContainer; // or none
    engine::Vec3 position;
    engine::Vec3 localPosition;
};

} // namespace VidorudIvode
