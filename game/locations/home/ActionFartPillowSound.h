#pragma once

#include "game/core/names/Forward.h"
#include "game/items/actions/ActionBase.h"
#include "game/placement/Forward.h"

#include <vector>

namespace VidorudIvode {

/// A joke cushion: sounds when an avatar that was let go over it lands. Needs the activate time OnDragFinish.
class ActionFartPillowSound final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& avatar) override;
    void StopAction(ItemBase& avatar) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void OnAvatarPlaced(PlacementReactionData&);

    SoundSystem::AudioClipName audioClipName{};
    std::vector<engine::Ref<ItemBase>> nearbyAvatars;
};

} // namespace VidorudIvode
