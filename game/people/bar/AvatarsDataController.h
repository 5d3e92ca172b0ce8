#pragma once

#include "engine/core/Event.h"
#include "game/items/Forward.h"
#include "game/people/bar/Forward.h"
#include "game/placement/Forward.h"
#include "game/saving/Forward.h"
#include "game/saving/SavableItemData.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

struct AvatarSceneInfo;

/// The records of the avatars that the bar offers: the player's own, wherever they were left, and the
/// townsfolk who were put into it. What it writes waits for the room's next save.
class AvatarsDataController final : public engine::Referable {
public:
    using Records = std::vector<SavableItemData>;

    /// Builds the lists. The room must be loaded.
    AvatarsDataController(AvatarPoolController& pool, ItemsContainer& row);

    // Both are false in a scene without a bar.
    static bool IsAvatarInsideAvatarSelection(const std::string& avatarID);
    static bool IsInsideAnyAvatarInAvatarSelection(const std::string& avatarID);
    /// Lists an avatar that was assigned to the bar after the lists were built.
    static void OfferAvatar(const std::string& avatarID);

    const Records& CreatedAvatarsData() const { return createdAvatarsData; }
    const Records& NpcData() const { return npcData; }
    int CreatedAvatarsCount() const { return static_cast<int>(createdAvatarsData.size()); }
    int NpcCount() const { return static_cast<int>(npcData.size()); }

    void OnPageOpened(int pageIndex);
    /// The first record, starting at the open page, whose avatar has no object yet: neither in the row, nor on an arm
    /// or in the room.
    std::optional<SavableItemData> GetNextAvatarData() const;

    /// Takes a toddler out of the lists, and out of the arms of all who are listed.
    void TryRemoveAvatarData(ItemBase& toddler);
    /// Writes what a listed avatar carries and does with it, if that has changed.
    void UpdateContainerData(SavableAvatar& avatar);
    /// The same for all in the row.
    void UpdateShownAvatars();

    engine::Event<> OnAvatarsDataUpdated; // a list has gained or lost a record

private:
    void ParseAvatarsSelectionData(const AvatarSceneInfo& place);
    void UnlistCarriedToddlers();
    void OnAvatarAdded(int placementIndex, SavableAvatar& avatar);
    void OnAvatarRemoved(ItemBase& item);
    void OnSelectionBarStateChanged(bool open);
    void NoteCarriedAvatars(SavableAvatar& carrier);
    void ReleaseFromCarriers(const std::string& avatarID);

    Records& ListFor(const std::string& avatarID);
    SavableItemData* Find(const std::string& avatarID);
    bool Unlist(const std::string& avatarID);

    engine::Ref<AvatarPoolController> avatarPoolController;
    std::string currentSceneName;
    Records createdAvatarsData;
    Records npcData;
    int firstAvatarIndex = -1; // of the open page, in its list
};

} // namespace VidorudIvode
