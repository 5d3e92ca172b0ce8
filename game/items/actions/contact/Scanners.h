#pragma once

#include "game/core/names/AudioClipName.h"
#include "game/items/actions/FlagActions.h"

#include <vector>

namespace VidorudIvode {

/// A card: it sets off the ActionScanReceiver that it is held to.
class ActionScanProvider final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase& other) override;
};

/// A scanner: lights up and beeps for any item but an avatar, or only for an ActionScanProvider.
class ActionScanReceiver final : public ActionBase {
public:
    void ScanCardReceive();
    void ScanCardStopReceive();

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase&) override { ScanCardReceive(); }
    void StopAction(ItemBase&) override { ScanCardStopReceive(); }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override { ScanCardStopReceive(); }

private:
    bool requireActionProvider = false;
    engine::Ref<engine::Object> lightGO;
    SoundSystem::AudioClipName onScanAudioClip = SoundSystem::AudioClipName::SFX_CashRegisterBeep;
};

/// The x-ray pictures of an item. The x-ray machine starts and stops it.
class ActionXrayReceiver final : public FlagAction {
public:
    void StartAction(ItemBase&) override;
    void StopAction(ItemBase&) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<engine::Object>> xRayVisuals;
};

/// A shop's security gate: blinks and sounds an alarm when anything passes.
class ActionStoreItemsDetect final : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return true; }
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override; // lights off, also after it was hidden in mid-blink

private:
    engine::Routine Blink();

    int blinkCount = 2;
    float blinkDuration = 0.5f; // on, and as long off
    std::vector<engine::Ref<engine::Object>> lights;

    engine::RoutineId blinkCoroutine = 0;
};

} // namespace VidorudIvode
