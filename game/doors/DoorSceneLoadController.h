#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/Forward.h"
#include "game/doors/DoorLeaf.h"

namespace engine {
class Scene;
}

namespace VidorudIvode {

class AnimationsController;
class ClickHandler;

ENGINE_ENUM(DoorState, Closed = 0, Open = 1)

/// A door to another scene; a tap loads that scene, once. On arrival, the camera's offset from the door that leads back
/// mirrors its offset from this one.
class DoorSceneLoadController : public engine::Component {
public:
    using AudioClipName = SoundSystem::AudioClipName;

    std::string SceneToLoad() const;
    virtual void StartSceneLoadingSequence();
    virtual void PlayDoorOpenAnimation(bool playSound);
    virtual void PlayDoorCloseAnimation(bool playSound);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    /// Puts the door in its closed state. Called from Created.
    virtual void PrepareDoor();
    /// Returns false if it is already in that state.
    bool ChangeState(DoorState to);
    void PlaySound(AudioClipName sound);

    float doorMoveDuration = 0.5f;
    AudioClipName openSound = AudioClipName::SFX_DoorOpen;
    AudioClipName closeSound = AudioClipName::SFX_DoorClose;

private:
    struct DoorAnimNames {
        std::string OpenAnimName = "open";
        std::string OpenIdleAnimName = "openIdle";
        std::string CloseAnimName = "close";

        void Fields(engine::FieldVisitor& f);
    };
    void OnSceneLoaded(engine::Scene& scene);

    bool ignoreDynamicStartPosition = false;
    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> moveContainer;
    SceneNames sceneToLoad{};
    AudioClipName enterSceneSound = AudioClipName::SFX_EnterRoom;
    bool useAnimation = false;
    engine::Ref<AnimationsController> animControl;
    DoorAnimNames doorAnimNames;

    bool startedLoading = false;
    DoorState doorState = DoorState::Closed;
    DoorLeaf leaf;
};

} // namespace VidorudIvode
