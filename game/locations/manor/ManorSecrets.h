#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace VidorudIvode {

class ClickActionBounce;
class ClickActionStateChanger;

// None of these has a record: each reads its state from its containers or state changers when it starts.

/// A gem set into the stone stays there for good, and brings up the chest.
class MoonlitManorGemGravestone final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnGemPlaced(ItemBase& gem);

    engine::Ref<PlacementBase> gemPlacement;
    engine::Ref<PlacementBase> rewardChestPlacement; // where the chest waits hidden
    engine::Ref<engine::Object> chestSpawnPoint;
    SoundSystem::AudioClipName chestSpawnAudioClip{};
};

/// The window's missing piece stays in it for good, and lets the hidden reward fall.
class MoonlitManorWindowSecret final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemPlaced(ItemBase& item);

    engine::Ref<PlacementBase> targetPlacement;
    engine::Ref<PlacementBase> rewardPlacement;
};

/// The first tap shakes out the item that it hides.
class MoonlitMansionSpiderCross final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void DropItem();

    engine::Ref<PlacementBase> dropItemPlacement;
    engine::Ref<ClickActionBounce> clickActionBounce;
};

/// The mirror door takes the state of the candle holder.
class MoonlitManorCandleSwitch final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void MoveDoor(int state, bool playerClicked);

    engine::Ref<ClickActionStateChanger> positionChanger;
    engine::Ref<ClickActionStateChanger> mirrorDoorStateChanger;
};

} // namespace VidorudIvode
