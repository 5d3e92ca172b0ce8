#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"

namespace SoundSystem {

/// Plays a sound when one particular click action runs. On an item that can be carried, the generic pick-up sound
/// stands for its own: that of its material, or the squeak of a teddy.
class SoundOnClickActionBase final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Play();

    AudioClipName audioClipName{};
    engine::Ref<VidorudIvode::ClickActionBase> clickActionBase;
};

/// Plays a sound on any tap on the item.
class SoundOnClickHandler final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void Play();

    AudioClipName audioClipName{};
    engine::Ref<VidorudIvode::ClickHandler> clickHandler;
};

} // namespace SoundSystem
