#pragma once

#include "game/core/names/Forward.h"
#include "game/photos/CameraBase.h"
#include "game/placement/SpawnAreaInfo.h"

#include <optional>

namespace VidorudIvode {

class ClickHandler;

/// An instant camera: a tap flashes and prints what stands in front of it. BlockDisplayUpdate is its busy flag.
class CameraController final : public CameraBase {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClick();
    void PrintPicture();
    std::optional<std::string> GetPicture();

    engine::Ref<ClickHandler> clickHandler; // null on a draggable, where it would take a drop for a tap
    engine::Ref<ItemDraggable> polaroidPrefab;
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
    bool hasFlash = false;
    engine::Ref<engine::Object> flashObject;
    float flashDuration = 0;
    bool hasOnLight = false;
    engine::Ref<engine::Object> onLight; // shown while it is busy
    std::vector<SoundSystem::AudioClipName> startAudioClips;
};

} // namespace VidorudIvode
