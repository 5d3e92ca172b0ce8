#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/people/bar/Forward.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// The avatar objects of the bar: those in the row, and idle ones that are dressed again for other records.
/// One that is dragged into the room leaves the pool for good.
class AvatarPoolController final : public engine::Component {
public:
    void Init();
    AvatarSelectionPlacement& Placement() const { return *avatarSelectionPlacement; }

    /// From left to right.
    const std::vector<engine::Ref<SavableAvatar>>& UsedAvatars() const { return usedAvatars; }
    bool IsAvatarUsed(const std::string& avatarID) const;
    /// -1 if the avatar is not in the row.
    int GetUsedAvatarIndex(const SavableAvatar& avatar) const;

    /// An object of that template at the right end of the row, still to be dressed.
    SavableAvatar& GetAvatarFromPool(const std::string& prefabName);
    /// The same for the arms of an avatar in the row.
    SavableAvatar& TakeIdleAvatar(const std::string& prefabName);
    void ReturnAvatarToPool(SavableAvatar& avatar);
    void ReturnAvatarsToPool();
    /// The item with that id, if it was put away with its carrier. It is saved with the room again.
    SavableItem* TakeParkedItem(const std::string& id);

    void AlignAvatarsPositions(bool animated);
    void SortUsedAvatarsByPosition();

    engine::Event<SavableAvatar&> OnAvatarReturnToPool;
    engine::Event<int, SavableAvatar&> OnAvatarAdded; // with its index in the row

    void Fields(engine::FieldVisitor& f) override;

private:
    void OnAvatarPlaced(int placementIndex, SavableAvatar& avatar);
    void OnAvatarRemoved(ItemBase& item);
    void Retire(SavableAvatar& avatar);
    void Park(SavableItem& item);

    engine::Ref<ItemsContainer> avatarsContainer;
    engine::Ref<PagesController> pagesController;
    engine::Ref<engine::Object> softlyDeactivationParent;
    engine::Ref<AvatarSelectionPlacement> avatarSelectionPlacement;

    std::vector<engine::Ref<SavableAvatar>> avatarsPool;
    std::vector<engine::Ref<SavableAvatar>> usedAvatars;
};

} // namespace VidorudIvode
