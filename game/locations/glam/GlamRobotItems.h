#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/locations/glam/GlamRobotTypes.h"

#include <string>

namespace VidorudIvode {

class ActionDressUpItemColorProvide;
class AnimationsController;
class DiziVediruRobotController;
class DragActionPlayParticles;
class GlamRobotHand;

/// On a card: teaches one kind of robot a style.
class ActionGlamRobotCardProvide final : public ActionBase {
public:
    GlamRobotType RobotType() const { return glamRobotType; }
    const std::string& HairstyleName() const { return hairstyleName; }

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    GlamRobotType glamRobotType = GlamRobotType::Hairstyle;
    std::string hairstyleName;
};

/// On a robot: takes a card that is dropped anywhere on it into a hand.
class ActionGlamRobotCardReceive final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& card) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<DiziVediruRobotController> robotController;
    engine::Ref<GlamRobotHand> placementRobotHandLeft;
    engine::Ref<GlamRobotHand> placementRobotHandRight;
};

ENGINE_ENUM(DiziVediruRobotItemType, AcceptableItem = 0, Spray = 1)

/// On a tool or a spray that the robots work with.
class ActionDiziVediruRobotItemProvide final : public FlagAction {
public:
    bool IsAcceptableItem() const { return itemType == DiziVediruRobotItemType::AcceptableItem; }
    bool IsSpray() const { return itemType == DiziVediruRobotItemType::Spray; }
    ColorPalette* GetSprayColorPalette() const; // null for a tool

    // For as long as the robot works.
    void PlayDragAnimation();
    void StopDragAnimation();
    void StartSpray();
    void StopSpray();

    void Fields(engine::FieldVisitor& f) override;

private:
    DiziVediruRobotItemType itemType = DiziVediruRobotItemType::AcceptableItem;
    engine::Ref<AnimationsController> animationsController; // optional
    std::string dragAnim;
    bool isScissors = false;
    engine::Ref<ActionDressUpItemColorProvide> dressUpItemColorProvide;
    engine::Ref<DragActionPlayParticles> dragActionPlayParticles;
};

} // namespace VidorudIvode
