#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/core/records/ISavableComponent.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ClickActionShake;
class ClickActionStateChanger;
class PositionRecorder;

/// A locker whose reader swallows the matching card and then stays unlocked.
class KeyCardLockerController final : public engine::Component, public ISavableComponent {
public:
    bool IsLocked() const { return lockData.isLocked; }
    /// Raised when the card has been drawn in.
    engine::Event<> OnUnlocked;

    void LoadComponentDataFromJSON(const std::string& json) override;
    std::string GetComponentDataJSON() const override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    struct LockData {
        bool isLocked = true;

        void Fields(engine::FieldVisitor& f);
    };

    void ApplyLockState();
    void OnCardPlaced(ItemBase& card);
    void OnCardDrawnIn();

    engine::Ref<ClickActionStateChanger> doorStateChanger;
    engine::Ref<ClickActionShake> doorShakeAction;
    std::vector<engine::Ref<engine::Object>> onLockedState;
    std::vector<engine::Ref<engine::Object>> onUnlockedState;
    engine::Ref<PlacementBase> keyCardPlacement;
    engine::Ref<ItemIDMapperContainer> unlockItems;
    engine::Ref<PositionRecorder> unlockItemRotateHideEffect;
    engine::Ref<PositionRecorder> unlockItemMoveHideEffect;
    SoundSystem::AudioClipName unlockSound{};

    LockData lockData;
    ComponentState componentState = ComponentState::Unmodified;
    engine::Ref<ItemBase> cardBeingDrawnIn;
};

} // namespace VidorudIvode
