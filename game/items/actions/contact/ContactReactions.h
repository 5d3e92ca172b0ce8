#pragma once

#include "game/core/names/Forward.h"
#include "game/items/ItemBase.h"

#include <functional>
#include <string>
#include <vector>

namespace VidorudIvode {

class PositionRecorder;

/// An object slides into view while an item is held over it.
class ActionAppear final : public ActionBase {
public:
    ENGINE_NESTED_ENUM(AppearForType, All, ShowForTypes, HideForTypes)

    void HideObject(std::function<void()> onFinish = {});
    bool BlockInteraction = false; // the object stays where it is

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    AppearForType appearForType = AppearForType::All;
    std::vector<ItemType> itemTypes;
    engine::Ref<PositionRecorder> positionRecorder;
    float appearDuration = 0.1f;
    float disappearDuration = 0.3f;
    SoundSystem::AudioClipName appearSound{};
    SoundSystem::AudioClipName disappearSound{};
};

/// Plays sounds at any item that meets this one.
class ActionOnPlacementSound final : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return true; }
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<SoundSystem::AudioClipName> onPlacementAudioClip;
};

/// Logs every item that meets this one.
class ActionLogMessage final : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return true; }
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;

private:
    std::string message = "ActionLogMessage";
};

} // namespace VidorudIvode
