#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"

namespace VidorudIvode {

class DoorSceneLoadController;

/// A person let go at a door goes through it, and is there first.
class ActionLoadScene final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    void SendThrough(ItemBase& avatar);

    engine::Ref<DoorSceneLoadController> doorSceneLoadController;
    engine::Vec3 avatarDesiredPosition; // in the other scene
};

/// A door opens as long as a person is carried there.
class ActionOpenSceneLoadDoors final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<DoorSceneLoadController> doorController;
};

} // namespace VidorudIvode
