#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace VidorudIvode {

/// A wig that hides a card, which comes out at the first tap.
class MannequinWigController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClick();
    void SpawnCard();
    void DropCard(ItemDraggable& card);

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemDraggable> spawnItem;
    engine::Ref<engine::Object> startPos;
    engine::Ref<engine::Object> middlePos;
    engine::Ref<engine::Object> endPos; // on the floor
    float spawnDelay = 0;
    float reachMiddlePointDuration = 0;

    int sequenceTweenId = -1;
};

} // namespace VidorudIvode
