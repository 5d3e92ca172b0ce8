#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Forward.h"
#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ClickHandler;
class LiftAutomaticDoorController;

struct ElevatorFloorData {
    SceneNames SceneToLoad{};
    engine::Ref<ClickHandler> FloorButton;
    engine::Ref<engine::Object> FloorLabel;       // shown on this floor
    engine::Ref<engine::Object> FloorButtonLabel; // the button, lit

    void Fields(engine::FieldVisitor& f);
};

/// An elevator car. Every floor's scene has one with the same list of floors.
class ElevatorController final : public engine::Component, public SavableComponent<StateSaveData> {
public:
    const std::vector<ElevatorFloorData>& Floors() const { return floorsData; }

    StateSaveData State() const override { return {}; } // nothing that changes
    void Restore(const StateSaveData&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnSceneLoaded(engine::Scene& scene);
    void SetCurrentFloorNumber();
    /// -1 for a scene that is not a floor of this elevator.
    int FloorOf(SceneNames scene) const;
    void StartSceneLoadingSequence(SceneNames scene);

    std::vector<ElevatorFloorData> floorsData;
    engine::Ref<LiftAutomaticDoorController> doorController;

    bool startedLoading = false;
    int currentFloor = -1;
};

} // namespace VidorudIvode
