#pragma once

#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// Plays the clip of its state.
class ClickActionAnimationChanger final : public ClickActionStateChanger {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;

private:
    struct ChangeInfo {
        std::string animName; // empty: rests
        bool loop = false;
        void Fields(engine::FieldVisitor& f);
    };

    engine::Ref<AnimationsController> animController;
    int trackIndex = 0;
    std::vector<ChangeInfo> objectStates;
};

/// Goes over from one state to the next: out of the old one, into the new one, and on in its loop.
class ClickActionAnimationChangerWithTransition final : public ClickActionStateChanger {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;

private:
    struct AnimInfo {
        int clickState = 0;
        std::string endAnim;
        std::string loopAnim;
        std::string startAnim;
        SoundSystem::AudioClipName startSound = SoundSystem::AudioClipName::None;
        SoundSystem::AudioClipName endSound = SoundSystem::AudioClipName::None;
        void Fields(engine::FieldVisitor& f);
    };

    void Enter();
    void Loop();
    void PlaySound(SoundSystem::AudioClipName name);
    /// At once when there is no such clip.
    void PlayThen(const std::string& anim, void (ClickActionAnimationChangerWithTransition::*next)());

    engine::Ref<AnimationsController> animController;
    int trackIndex = 0;
    std::vector<AnimInfo> animsInfo;
    std::optional<AnimInfo> currentAnim; // what is shown, or will be next
};

} // namespace VidorudIvode
