#pragma once

#include "engine/scene/Component.h"
#include "game/seasons/halloween/HalloweenTag.h"

namespace engine {
class Button;
}

namespace VidorudIvode {

/// The developers' buttons for the ghost hunt. Shown only while Halloween is on.
// TODO(cheats): put the template HalloweenDebug on the developers' panel
class HalloweenDebug final : public engine::Component, public HalloweenTag {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void UpdateVisibility() { GetObject().SetActive(IsHalloweenActive()); }

    engine::Ref<engine::Button> resetMinigameButton;
    engine::Ref<engine::Button> resetMinigameThisSceneButton;
    engine::Ref<engine::Button> completeQuestButton;
};

} // namespace VidorudIvode
