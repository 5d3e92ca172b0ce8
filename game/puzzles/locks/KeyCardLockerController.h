/*
 * Declares the card locker and the small record it saves. The record alone decides whether the
 * locker is locked, while the other fields are scene references or serve the short time in which
 * the card is drawn in.
 */
#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ClickActionShake;
class ClickActionStateChanger;
class PositionRecorder;

struct CardLockData {
    // A locker that gets no record starts locked.
    bool isLocked = true;

    void Fields(engine::FieldVisitor& f);
};

/// A locker whose reader swallows the matching card and then stays unlocked.
class KeyCardLockerController final : public engine::Component, public SavableComponent<CardLockData> {
public:
    // Turns false as soon as the card is accepted, before the motions end and OnUnlocked is
    // raised.
    bool IsLocked() const { return lockData.isLocked; }
    /// Raised when the card has been drawn in.
    engine::Event<> OnUnlocked;

    CardLockData State() const override;
    void Restore(const CardLockData& record) override;
    ComponentState IsModified() const override { return componentState; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemsLoaded();
    void ApplyLockState();
    void OnCardPlaced(ItemBase& card);
    void OnCardDrawnIn();

    engine::Ref<ClickActionStateChanger> doorStateChanger;
    engine::Ref<ClickActionShake> doorShakeAction;
    // Shown while locked; the list below is its counterpart, and ApplyLockState switches both
    // together.
    std::vector<engine::Ref<engine::Object>> onLockedState;
    std::vector<engine::Ref<engine::Object>> onUnlockedState;
    engine::Ref<PlacementBase> keyCardPlacement;
    engine::Ref<ItemIDMapperContainer> unlockItems;
    engine::Ref<PositionRecorder> unlockItemRotateHideEffect;
    engine::Ref<PositionRecorder> unlockItemMoveHideEffect;
    SoundSystem::AudioClipName unlockSound{};

    CardLockData lockData;
    ComponentState componentState = ComponentState::Unmodified;
    // Set when a card is accepted, so that OnCardDrawnIn can destroy it after both motions.
    engine::Ref<ItemBase> cardBeingDrawnIn;
};

} // namespace VidorudIvode
