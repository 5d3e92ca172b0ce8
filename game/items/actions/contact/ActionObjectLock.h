#pragma once

#include "game/core/names/Forward.h"
#include "game/placement/PlacementBase.h"

namespace VidorudIvode {

class ClickActionStateChanger;
class ClickClosableContainerBase;
class PositionRecorder;
class ShakeEffect;
class TileSizeRecorder;

/// A keyhole. While it is empty, its door or box does not open and rattles on a tap. Nothing is saved
/// here: the key is restored into the keyhole like any item.
class ActionObjectLock final : public PlacementBase {
public:
    bool IsLocked() const { return isLocked; }
    bool CanInteractWith(ItemBase& item) const override;
    Vec2 GetPlacePos(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnKeyPlacementStart(ItemBase& key, bool onSceneStart);
    void OnKeyPlaced(ItemBase& key);
    void OnKeyRemoved(ItemBase& key);
    void OnKeyTapped();
    void SetLocked(bool locked);
    void OnClick();

    engine::Ref<ItemIDMapperContainer> allowedItems;
    engine::Ref<engine::Object> placePos;
    engine::Ref<ClickActionStateChanger> doorStateChanger;
    engine::Ref<ClickClosableContainerBase> closableContainer;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ShakeEffect> doorShakeEffect;
    SoundSystem::AudioClipName lockedAudioClip{};

    bool isLocked = true;
};

/// Changes the look of a key while it sits in a lock.
class ActionObjectLockKey final : public FlagAction {
public:
    void SetToTargetForm();
    void SetToInitialForm();

    void Fields(engine::FieldVisitor& f) override;

private:
    bool adjustPosition = false;
    engine::Ref<PositionRecorder> positionRecorder;
    bool adjustTileSize = false;
    engine::Ref<TileSizeRecorder> tileSizeRecorder;
};

} // namespace VidorudIvode
