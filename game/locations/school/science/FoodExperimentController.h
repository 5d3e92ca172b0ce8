#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

/// A lamp that lights up while food lies on its spot, and chimes the very first time.
class FoodExperimentController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase&) { SetLit(false); }
    void SetLit(bool lit);

    engine::Ref<ItemsContainer> container;
    engine::Ref<engine::Object> lightSprite;

    SoundSystem::LoopingSound hum;
};

} // namespace VidorudIvode
