#pragma once

#include "engine/render/Renderer.h"
#include "game/doors/DoorSceneLoadController.h"

#include <vector>

namespace VidorudIvode {

/// A door that shows its open state with a skeleton animation.
class DoorSceneLoadControllerSpineIndicator final : public DoorSceneLoadController {
public:
    void PlayDoorOpenAnimation(bool playSound) override;
    void PlayDoorCloseAnimation(bool playSound) override;
    void Fields(engine::FieldVisitor& f) override;

protected:
    void PrepareDoor() override { PlayIdle(); }

private:
    void PlayIdle();

    engine::Ref<AnimationsController> animationsControl;
    std::string openStartAnim;
    std::string openLoopAnim;
    std::string openEndAnim;
    std::string idleAnim;
    std::vector<engine::Ref<engine::Object>> activateObjects; // active while it is open
};

/// A door with indicators that blink while it is open.
class IndicatorDoorSceneLoadController final : public DoorSceneLoadController {
public:
    void PlayDoorOpenAnimation(bool playSound) override;
    void PlayDoorCloseAnimation(bool playSound) override;
    void Fields(engine::FieldVisitor& f) override;

protected:
    void PrepareDoor() override;

private:
    std::vector<engine::Ref<engine::Renderer>> onActiveIndicators;
};

/// A door with several leaves. It always uses the default door sounds.
class MultipleDoorSceneLoadController final : public DoorSceneLoadController {
public:
    void PlayDoorOpenAnimation(bool playSound) override;
    void PlayDoorCloseAnimation(bool playSound) override;
    void Fields(engine::FieldVisitor& f) override;

protected:
    void PrepareDoor() override;

private:
    struct MovingContainerData {
        engine::Ref<engine::Object> MoveContainer;
        engine::Vec3 ClosedPosition;

        void Fields(engine::FieldVisitor& f);
    };
    std::vector<MovingContainerData> moveContainers;
    std::vector<DoorLeaf> leaves;
};

} // namespace VidorudIvode
