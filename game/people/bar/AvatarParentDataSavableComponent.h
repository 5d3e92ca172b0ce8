#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/saving/Forward.h"

#include <optional>
#include <string>

namespace VidorudIvode {

/// What held an avatar when it was saved.
struct AvatarParentData {
    std::string parentID; // empty: nothing did
    bool isInAvatarSelection = false;

    /// Nullopt if the avatar's record has no such entry.
    static std::optional<AvatarParentData> Of(const SavableItemData& avatar);
    void AddTo(SavableItemData& record) const;
    void Fields(engine::FieldVisitor& f);
};

/// Writes the AvatarParentData of an avatar, from which the bar learns who is carried by whom.
class AvatarParentDataSavableComponent final : public engine::Component, public SavableComponent<AvatarParentData> {
public:
    bool IsParentInsideAvatarSelection() const;

    AvatarParentData State() const override { return {ParentID(), IsParentInsideAvatarSelection()}; }
    void Restore(const AvatarParentData&) override {} // the holder's own record restores it
    AvatarParentData Defaults() const override { return {}; }
    ComponentState IsModified() const override { return ComponentState::Modified; }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    std::string ParentID() const;

    engine::Ref<OrderController> orderController;
};

} // namespace VidorudIvode
