#pragma once

#include "game/core/names/Forward.h"
#include "game/items/clicks/ClickActionStateChanger.h"

#include <optional>
#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// Plays one clip per state.
class ClickActionAnimationChanger final : public ClickActionStateChanger {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;
    size_t ListedStates() const override { return objectStates.size(); }

private:
    struct ChangeInfo {
        std::string animName; // empty: fades the track out
        bool loop = false;
        void Fields(engine::FieldVisitor& f);
    };

    engine::Ref<AnimationsController> animController;
    int trackIndex = 0;
    std::vector<ChangeInfo> objectStates;
};

/// Animates state changes: the old state's end clip, the new state's start clip, then its loop.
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
        SoundSystem::AudioClipName startSound{};
        SoundSystem::AudioClipName endSound{};
        void Fields(engine::FieldVisitor& f);
    };

    void Enter();
    void Loop();
    void PlaySound(SoundSystem::AudioClipName name);
    /// Calls `next` immediately if `anim` is empty.
    void PlayThen(const std::string& anim, void (ClickActionAnimationChangerWithTransition::*next)());

    engine::Ref<AnimationsController> animController;
    int trackIndex = 0;
    std::vector<AnimInfo> animsInfo;
    std::optional<AnimInfo> currentAnim; // the current or upcoming state's clips
};

} // namespace VidorudIvode
