#pragma once

#include "engine/scene/Component.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class ItemIngredientSO;
class ItemIngredients;

/// A flask that bubbles, or shows a rainbow, depending on what it holds.
class ChemicalReactionController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnIngredientAdded(ItemIngredientSO* ingredient, bool addedByPlayer);
    void OnIngredientRemoved(ItemIngredientSO* ingredient, bool removedByPlayer);
    void SetRainbow(bool on);
    void SetBubbling(bool on);

    engine::Ref<ItemIngredients> itemIngredients;
    engine::Ref<engine::ParticleSystem> reactionParticles; // optional
    std::vector<engine::Ref<ItemIngredientSO>> playParticlesForIngredients;
    engine::Ref<ItemIngredientSO> rainbowIngredientMatch; // if null, an empty flask matches
    engine::Ref<engine::Object> rainbowSprite;

    SoundSystem::LoopingSound bubblesSound;
    SoundSystem::LoopingSound rainbowSound;
};

} // namespace VidorudIvode
