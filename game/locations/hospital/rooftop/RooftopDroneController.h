#pragma once

#include "engine/reflection/Enum.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/Forward.h"
#include "game/locations/hospital/rooftop/StartRecordComponent.h"

#include <string>

namespace VidorudIvode {

class ClickHandler;
class ItemDraggable;
class RooftopDroneButtonSavableComponent;

ENGINE_ENUM(RooftopDroneState, Idle = 0, Delivering = 1)

/// Flies in with a box and drops it. Its object stands on the floor, where the box is to land.
class RooftopDroneController final : public engine::Component {
public:
    /// Ignored during a delivery.
    void StartDelivery();
    RooftopDroneState GetCurrentState() const { return state; }

    engine::Event<> onDeliveryComplete;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr const char* DROP_ITEM_EVENT_NAME = "drop_item";
    static constexpr float DROP_BOX_Y_OFFSET = 2.5f;

    void CreateBox();
    void OnClipEvent(engine::TrackEntry& entry, const std::string& name);
    void OnDeliveryEnded(engine::TrackEntry& entry);

    engine::Ref<engine::Skeleton> droneSkeletonDataPath;
    std::string propellerSpinAnimation;
    std::string deliveryAnimation;
    engine::Ref<ItemDraggable> boxItemPrefab;
    engine::Ref<engine::Object> boxSpawnTransform;
    SoundSystem::AudioClipName droneSound{};

    RooftopDroneState state = RooftopDroneState::Idle;
    engine::Ref<ItemDraggable> spawnedBox; // while it is carried
};

struct RooftopDroneSaveData {
    int spawnedBoxCount = 0;

    void Fields(engine::FieldVisitor& f) { f("spawnedBoxCount", spawnedBoxCount); }
};

/// Calls the drone, until it has brought all its boxes.
class RooftopDroneButtonController final : public engine::Component {
public:
    int GetSpawnedBoxCount() const { return spawnedBoxCount; }
    /// Counts a box that is on its way, because that is saved with the scene too.
    RooftopDroneSaveData GetSaveData() const;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    static constexpr int MAX_BOXES = 10;
    static constexpr const char* TIMES = "_times";

    void OnClick();
    void OnDeliveryComplete();
    void SetButtonActive(bool active);

    engine::Ref<RooftopDroneButtonSavableComponent> savableComponent;
    engine::Ref<RooftopDroneController> droneController;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> buttonLightGO;

    bool isButtonActive = true;
    int spawnedBoxCount = 0;
};

class RooftopDroneButtonSavableComponent final
    : public StartRecordComponent<RooftopDroneButtonController, RooftopDroneSaveData> {
public:
    void Fields(engine::FieldVisitor& f) override { f("buttonController", controller); }
};

} // namespace VidorudIvode
