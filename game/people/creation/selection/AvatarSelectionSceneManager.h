#pragma once

#include "engine/scene/Component.h"
#include "game/people/creation/Forward.h"

namespace VidorudIvode {

class AvatarSelectionSlot;
class HorizontalCameraScroll;

/// Builds the row of player-made avatars, and leads back to where the player came from.
class AvatarSelectionSceneManager final : public engine::Component {
public:
    static constexpr int MaxAvatarSlotsCount = 33;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    engine::Ref<AvatarSelectionSlot> avatarSelectionSlotPrefab;
    engine::Ref<HorizontalCameraScroll> horizontalCameraScroll;
    engine::Ref<engine::Button> btnBack;
};

} // namespace VidorudIvode
