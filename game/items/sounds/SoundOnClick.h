#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/Forward.h"

namespace SoundSystem {

/// How one action of a thing sounds when it is tapped.
class SoundOnClickActionBase final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Play();

    AudioClipName audioClipName = AudioClipName::None;
    engine::Ref<VidorudIvode::ClickActionBase> clickActionBase;
};

/// How a thing sounds when it is tapped, whatever that does.
class SoundOnClickHandler final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void Play();

    AudioClipName audioClipName = AudioClipName::None;
    engine::Ref<VidorudIvode::ClickHandler> clickHandler;
};

} // namespace SoundSystem
