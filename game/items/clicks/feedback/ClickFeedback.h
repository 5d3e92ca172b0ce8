#pragma once

#include "game/core/names/Forward.h"
#include "game/items/clicks/ClickActionBase.h"

#include <string>

namespace VidorudIvode {

class ClickActionStateChanger;
class ShakeEffect;

/// A tap shows an object, optionally for a time that each further tap restarts.
class ClickActionShowObject final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    engine::Ref<engine::Object> objectToShow;
    bool hasDuration = false;
    float showDuration = 0;

    int hideTweenId = -1; // a tween, so that it also runs out while the item is hidden
};

/// A tap shakes an object, optionally only in one state of a state changer.
class ClickActionShake final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    engine::Ref<ShakeEffect> shakeEffect;
    bool playShakeAudioClip = false;
    SoundSystem::AudioClipName shakeAudioClip{};
    bool checkStateChanger = false;
    engine::Ref<ClickActionStateChanger> stateChanger;
    int stateToAllowShake = 0;
};

class ClickActionLogMessage final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    std::string message = "ActionLogMessage";
};

/// Reports the first tap ever as an analytics event.
class ClickActionSendAnalytics final : public ClickActionBase {
public:
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    std::string eventName; // the stat name
};

} // namespace VidorudIvode
