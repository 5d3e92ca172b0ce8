#pragma once

#include "game/people/bar/Forward.h"
#include "game/placement/targets/PlacementInLine.h"
#include "game/saving/Forward.h"

namespace VidorudIvode {

/// The drop target of the bar's row. It opens the avatar's kind of page, and a gap where the avatar is let go.
class AvatarSelectionPlacement final : public PlacementInLine {
public:
    static constexpr int MAX_CREATED_CHARS_COUNT = 33; // one more still fits
    static constexpr int MAX_NPC_AVATARS = 39;

    /// Opens the pop-up when it refuses because the bar is full.
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    /// Ends the flight of an avatar that is on its way: the row changes for one avatar at a time.
    void LandNow();

    engine::Event<int, SavableAvatar&> OnAvatarAdded; // it has landed at that index of the row

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OpenGap(const ItemBase& item);
    void OnLanded(ItemBase& item);
    void OnLeft(ItemBase& item);

    engine::Ref<AvatarPoolController> avatarPoolController;
    engine::Ref<ItemDraggable> arriving;
    int placementIndex = 0;
};

} // namespace VidorudIvode
