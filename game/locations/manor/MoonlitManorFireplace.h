#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "game/food/ItemIngredientSO.h"
#include "game/placement/Forward.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace VidorudIvode {

class ActionIngredientReceive;
class ClickActionStateChanger;
class ItemIngredients;

/// A fire that a tap lights, and that burns in the colour of the powder sprinkled into it.
class MoonlitManorFireplace final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    static constexpr int STATE_CHANGER_STATE_LIT = 1;

    struct IngredientParticleSystem {
        engine::Ref<ItemIngredientSO> ingredient; // null: of the plain fire
        engine::Ref<engine::ParticleSystem> particleSystem;
        void Fields(engine::FieldVisitor& f);
    };

    void OnStateChanged(int state, bool playerClicked);
    void OnPowderReceived(ItemIngredientSO& powder);
    void UpdateFireEffects();
    void PlayParticlesOf(const ItemIngredientSO* powder);

    engine::Ref<engine::BoxCollider> ingredientReceiverCollider;
    engine::Ref<ActionIngredientReceive> ingredientReceiver; // on an item of its own, apart from the hearth
    engine::Ref<ItemIngredients> itemIngredients;
    engine::Ref<engine::Renderer> fireRenderer;
    engine::Ref<ClickActionStateChanger> stateChanger;
    engine::Ref<PlacementBase> placementBase; // the hearth
    std::vector<IngredientParticleSystem> particleSystems;
    engine::Color defaultFireColor;
    float fireLoopVolume = 0.5f;

    bool isLit = false;
    engine::Vec2 initialIngredientColliderSize;
    SoundSystem::LoopingSound fireLoop;
};

} // namespace VidorudIvode
