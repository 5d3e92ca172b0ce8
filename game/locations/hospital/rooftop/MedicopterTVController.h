#pragma once

#include "engine/skeleton/Skeleton.h"
#include "game/items/actions/FlagActions.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <string>

namespace VidorudIvode {

class ItemsContainer;
class PlacementBase;

/// Marks a stretcher, and points to where its patient lies.
class ActionStretcherPatientSpot final : public FlagAction {
public:
    ItemsContainer& PatientContainer() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<PlacementBase> placementSpecificSpot;
};

/// The helicopter's monitor: off, idle, or showing the heartbeat of the patient on the stretcher.
class MedicopterTVController final : public ClickActionStateChanger {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    void ExecuteClickAction() override;

private:
    enum class Screen { Off = 0, Idle = 1, Heartbeat = 2 };

    void OnStretcherPlaced(ItemBase& stretcher);
    void OnStretcherRemoved(ItemBase& stretcher);
    void OnPatientPlaced(ItemBase& item);
    void OnPatientRemoved(ItemBase& item);
    bool HasPatient() const;
    void Show(Screen screen);
    void Play(Screen screen);

    engine::Ref<engine::Skeleton> skeletonAnimation;
    std::string idleAnimation;
    std::string heartbeatAnimation;
    engine::Ref<PlacementBase> stretcherPlacement;

    engine::Ref<ItemsContainer> patientSpot; // the one that it listens to
};

} // namespace VidorudIvode
