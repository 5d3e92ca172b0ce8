#pragma once

#include "engine/skeleton/Forward.h"
#include "game/items/actions/HoldActionBase.h"
#include "game/sound/AudioClipState.h"
#include "game/sound/Sounds.h"

#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

/// Shows objects for the length of the press.
class HoldActionObjectStateChanger final : public HoldActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override { Show(false); }

protected:
    void CancelHoldAction() override { Show(false); }
    void ExecuteHoldAction() override { Show(true); }

private:
    void Show(bool shown);

    std::vector<engine::Ref<engine::Object>> objectsToEnable;
};

/// Loops a sound for the length of the press.
class HoldActionPlaySound final : public HoldActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelHoldAction() override { loop.Stop(); }
    void ExecuteHoldAction() override { loop.Start(audioClipState.audioClipName, *this); }

private:
    SoundSystem::AudioClipState audioClipState;

    SoundSystem::LoopingSound loop;
};

/// Fades a clip on track 1 in or out by a fixed step per frame while pressed. The weight stays on release.
class HoldActionChangeAnimationAlpha final : public HoldActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

protected:
    void CancelHoldAction() override { SetFrames(false); }
    void ExecuteHoldAction() override { SetFrames(trackEntry != nullptr); }

private:
    engine::Ref<engine::Skeleton> skeletonAnimation;
    float alphaIncrement = 0;
    std::string alphaChangeAnimation;

    float currentAlpha = 1;
    std::shared_ptr<engine::TrackEntry> trackEntry;
};

} // namespace VidorudIvode
