#pragma once

#include "game/core/MonoSingleton.h"
#include "game/people/bar/Forward.h"
#include "game/saving/Forward.h"

#include <vector>

namespace VidorudIvode {

/// Builds the inside of the bar when the room is created: the avatar row and the two slots of the suitcase.
class AvatarSelectionSpawner final : public MonoSingleton<AvatarSelectionSpawner> {
public:
    AvatarsContainer& GetAvatarsContainer() const;
    SelectionBarController& GetSelectionBarController() const { return *selectionBarController; }
    AvatarLimitPopup& GetAvatarLimitPopup() const { return *avatarLimitPopup; }
    /// The upper one first. They are the same in every room.
    std::vector<SavableStaticContainer*> SavableItemsSlots() const;

    /// Moves the slots up to their shelves in the suitcase.
    void ShowUpItemsSelection();
    /// Hides the slots at once: switched off, below the screen.
    void CancelHideTween();
    /// Switches the slots, and all that is in them, on or off.
    void ShowInsideItems(bool show);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void AddSlot(int row, engine::Object& follows);
    void LayOut();

    engine::Ref<AvatarSelectionManager> avatarSelectionManagerPrefab;
    engine::Ref<ItemsSelectionSlot> itemsContainerPrefab;
    engine::Ref<engine::Object> itemsContainerParent; // the suitcase area
    engine::Ref<SelectionBarController> selectionBarController;
    engine::Ref<engine::Object> bottomRow; // the slots keep level with these
    engine::Ref<engine::Object> topRow;
    engine::Ref<AvatarLimitPopup> avatarLimitPopup;

    engine::Ref<AvatarSelectionManager> avatarSelectionManager;
    std::vector<engine::Ref<ItemsSelectionSlot>> slots;
};

} // namespace VidorudIvode
