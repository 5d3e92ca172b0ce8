#pragma once

#include "engine/core/Vec.h"
#include "game/core/names/Forward.h"
#include "game/items/drag/actions/DragActionBase.h"
#include "game/items/looks/IParticlePlayable.h"
#include "game/sound/Sounds.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;

/// The bounds box has another shape while the item is carried.
class DragActionChangeBounds final : public DragActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    void OnDraggingStarted() override;
    void OnDraggingStopped() override;

private:
    engine::Ref<BoundsCollider> boundsCollider;
    engine::Vec2 rotatedScale;
    engine::Vec2 rotatedOffset;

    engine::Vec2 initialScale;
    engine::Vec2 initialOffset;
};

/// Particles and looping sounds while the item is carried.
class DragActionPlayParticles final : public DragActionBase, public IParticlePlayable {
public:
    void PlayParticles() override;
    void StopParticles() override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

protected:
    void OnDraggingStarted() override { PlayParticles(); }
    void OnDraggingStopped() override { StopParticles(); }

private:
    struct AudioClipReference {
        SoundSystem::AudioClipName audioClipName{};
        SoundSystem::LoopingSound loop;

        void Fields(engine::FieldVisitor& f);
    };

    std::string MissingParticlesMessage() const;

    engine::Ref<engine::ParticleSystem> particles;
    std::vector<AudioClipReference> loopAudioClips;
};

/// Loops a clip while the item is carried, and optionally an idle clip afterwards.
class DragActionPlaySpineAnimation final : public DragActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnDraggingStarted() override;
    void OnDraggingStopped() override;

private:
    int trackIndex = 0;
    engine::Ref<AnimationsController> animationsControl;
    std::string dragAnim;
    bool setToIdleAfterDrag = false;
    std::string idleAnim;
};

/// Loops a clip while the item is carried and plays another once when it is put down. Avatar
/// animations start and stop it too.
class DragPlaySpineAnim final : public DragActionBase {
public:
    void PlayAnimation() { Play(dragAnim, true); }
    void StopAnimation() { Play(placedAnim, false); }

    void Fields(engine::FieldVisitor& f) override;

protected:
    void OnDraggingStarted() override { PlayAnimation(); }
    void OnDraggingStopped() override { StopAnimation(); }

private:
    void Play(const std::string& clip, bool loop);

    engine::Ref<AnimationsController> animationsController;
    std::string placedAnim;
    std::string dragAnim;
};

} // namespace VidorudIvode
