#pragma once

#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/ItemIDMapper.h"
#include "game/puzzles/PuzzleRecords.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;
class ShakeEffect;

/// Keeps a door shut until each of some containers holds its own item, such as numbered books. It never locks again.
class NumberedPuzzleLock final : public engine::Component, public SavableComponent<UnlockedStateData> {
public:
    bool IsUnlocked() const { return unlockedStateData.isUnlocked; }

    UnlockedStateData State() const override;
    void Restore(const UnlockedStateData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct ItemContainerPair {
        engine::Ref<ItemsContainer> Container;
        ItemIDMapper ItemReference;

        ItemBase* FirstItem() const; // null while it is empty
        bool HasCorrectItem() const;
        void Fields(engine::FieldVisitor& f);
    };

    void UpdateLock(bool playerClicked);
    void OpenDoor() const;
    void OnDoorClicked();
    void Shake() const;
    void OnItemPlaced(ItemBase& item, bool isRestored);
    void TrackCorrectPlacement(ItemBase& item) const;

    std::vector<ItemContainerPair> puzzleItemContainerPairs;
    engine::Ref<ClickActionStateChanger> doorStateChanger; // state 1 is open
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ItemsContainer> lockedContainer;
    engine::Ref<ShakeEffect> doorShakeEffect; // optional
    engine::Ref<engine::Object> padlock;      // optional: hangs on the door until it is solved
    SoundSystem::AudioClipName lockedAudioClip{};
    std::string analyticsLabel; // empty: the unlock is not reported
    bool sendIndividualItemsPlacedAnalytics = false;

    UnlockedStateData unlockedStateData;
};

} // namespace VidorudIvode
