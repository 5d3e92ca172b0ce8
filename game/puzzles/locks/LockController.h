#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"

#include <string>
#include <utility>
#include <vector>

namespace VidorudIvode {

class LockCanvasBase;
class PendulumEffect;
class ShakeEffect;

struct LockData {
    bool isLocked = true;
    std::string lastWrittenCode; // one decimal character per wheel

    void Fields(engine::FieldVisitor& f);
};

/// A combination lock. A tap on its icon opens a panel of wheels; while it is locked, its door only rattles.
class LockController final : public engine::Component, public SavableComponent<LockData> {
public:
    bool IsLocked() const { return lockData.isLocked; }
    void SetLockState(bool locked);
    void UpdateLastCodeWritten(std::string code) { lockData.lastWrittenCode = std::move(code); }

    /// Raised by every SetLockState. True: locked.
    engine::Event<bool> OnLockStateChange;

    LockData State() const override;
    void Restore(const LockData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void UpdateLockStatus();
    void OpenPanel();
    void OnDoorClicked();

    std::string lockCode;
    engine::Ref<ClickHandler> doorClickHandler;
    engine::Ref<ClickHandler> lockClickHandler;
    std::vector<engine::Ref<ClickActionBase>> blockClickActions;
    engine::Ref<LockCanvasBase> lockUICanvas;
    engine::Ref<engine::Object> lockedVisual;
    engine::Ref<engine::Object> unlockedVisual;
    engine::Ref<ShakeEffect> shakeEffect;
    engine::Ref<PendulumEffect> pendulumEffect;
    bool disableClickColliderOnUnlock = false; // once open, it cannot be locked again
    SoundSystem::AudioClipName lockedAudioClipName = SoundSystem::AudioClipName::SFX_ObjectDoorOpen;

    LockData lockData;
};

} // namespace VidorudIvode
