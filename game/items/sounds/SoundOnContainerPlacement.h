#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

namespace SoundSystem {

/// Plays sounds when an item lands in a container and when it is removed.
class SoundOnContainerPlacement final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnItemPlaced(VidorudIvode::ItemBase& item);
    void OnItemRemoved(VidorudIvode::ItemBase& item);
    void Play(AudioClipName name);

    bool autoSerialize = true;
    engine::Ref<VidorudIvode::ItemsContainer> container;
    AudioClipName audioClipName{};
    AudioClipName itemRemovedAudioClipName{};
};

} // namespace SoundSystem
