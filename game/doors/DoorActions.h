#pragma once

#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"

namespace VidorudIvode {

class DoorSceneLoadController;

/// Sends an avatar that is dropped on a door to the next scene, and then loads that scene.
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

/// Opens a door while an avatar is dragged over it.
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
