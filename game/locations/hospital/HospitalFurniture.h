#pragma once

#include "engine/scene/Component.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/sound/Sounds.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;
class ClickActionSpawn;
class ClickHandler;
class ItemBase;
class ItemsContainer;
class PlacementBase;

/// A bed whose back moves while one of its buttons is held. It starts raised on every visit.
class HospitalBedController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    engine::Ref<engine::Skeleton> skeletonAnimation;
    float alphaIncrement = 0; // a frame
    engine::Ref<ClickHandler> downButtonClickHandler;
    engine::Ref<ClickHandler> upButtonClickHandler;
    std::string animationUpReference;
    std::string animationDownReference;

    float currentAlpha = 1;           // 0: lowered, 1: raised
    int direction = 0;                // 1: upwards
    engine::Tracks::Entry trackEntry; // of the raised pose
};

/// The reception robot. A tap drops the ticket that it holds, and prints a new one into its hand.
class HospitalRobotController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnClick();
    void DropTicket();
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);

    engine::Ref<ItemBase> selfItem;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<ClickActionSpawn> ticketSpawner;
    engine::Ref<ItemsContainer> handContainer;
    engine::Ref<engine::Object> dropAreaFrom; // opposite corners
    engine::Ref<engine::Object> dropAreaTo;
    engine::Ref<AnimationsController> robotAnimController;
    std::string idleAnimation;
    std::string holdingIdleAnimation;
    std::string printAnimation;

    SoundSystem::LoopingSound ticketIdleSoundLoop;
};

/// Moves a marker to the height of whatever stands on the scale.
class HospitalScalesController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Started() override;

private:
    void Measure();
    void MoveIndicator(float height);

    engine::Ref<engine::Object> heightIndicator;
    engine::Ref<PlacementBase> placement;
    float defaultHeight = 0;
    float indicatorMoveSpeed = 0; // the duration of a move, in seconds

    int indicatorTweenId = -1;
};

} // namespace VidorudIvode
