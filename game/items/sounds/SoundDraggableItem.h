#pragma once

#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/actions/ActionBase.h"

#include <string>
#include <vector>

namespace SoundSystem {

ENGINE_ENUM(ItemMaterial, Generic, Plastic, Metal, Wood, Glass, Paper, Cloth, Food, Toy, Box)

/// Plays sounds while an item is dragged and when it is released: those that are listed, or else those of its material.
class SoundDraggableItem final : public engine::Component {
public:
    struct ActivateSounds {
        AudioClipName audioClipName{};
        VidorudIvode::ActivateTime activateTime = VidorudIvode::ActivateTime::OnDragFinish;
        bool loop = false;
        std::string currentAudioSourceID;
        void Fields(engine::FieldVisitor& f);
    };

    /// The sound with which it is lifted, unless that goes on for as long as it is carried.
    AudioClipName PickUpSound() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnDraggingStarted();
    void OnDraggingStopped();

    std::vector<ActivateSounds> activateSounds;
    ItemMaterial material = ItemMaterial::Generic;
    engine::Ref<VidorudIvode::DragControllerBase> dragController;
};

} // namespace SoundSystem
