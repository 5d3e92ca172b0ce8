#pragma once

#include "engine/core/Color.h"
#include "engine/reflection/Enum.h"
#include "engine/time/Routine.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/actions/ActionBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/sound/Sounds.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
class Sprite;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

struct CookSaveData {
    int State = 0; // an ActionCook::CookState, unless the record is damaged
    void Fields(engine::FieldVisitor& f) { f({"State", "<State>k__BackingField"}, State); }
};

/// Food that goes from raw to baked to burnt on a heat source, and remembers how far it got.
class ActionCook final : public ActionBase, public SavableComponent<CookSaveData> {
public:
    ENGINE_NESTED_ENUM(CookState, Raw = 0, Baked = 1, Burnt = 2, None = 3)

    struct CookParams {
        CookState State = CookState::Raw;
        float Duration = 0; // seconds of cooking until the next state
        engine::Ref<engine::ParticleSystem> CookingParticles;
        engine::Ref<engine::ParticleSystem> FinishCookingParticles;
        bool UseSpriteChange = false; // shows `sprite`; otherwise tints with `color`
        engine::Ref<engine::Sprite> sprite;
        engine::Color color;

        void Fields(engine::FieldVisitor& f);
    };

    bool CanInteractWith(ItemBase&) const override { return false; }
    /// Starts the current state's duration from 0, also when it is already cooking.
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase& item) override;

    CookState CurrentCookState() const { return currentState; }
    /// Without sound, particles or analytics.
    void SetCookState(CookState state);
    /// Silently, if both items can be cooked.
    static void CopyCookState(const ItemBase& from, ItemBase& to);
    /// Burnt wraps around to raw.
    void ChangeCookStateToNext(bool useFinishParticles);
    const std::vector<CookParams>& AllCookParams() const { return cookParams; }
    const CookParams* GetCookParams(CookState state) const;

    CookSaveData State() const override;
    void Restore(const CookSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    static constexpr int BUN_ITEM_ID = 1041;

    engine::Routine Cook(engine::Ref<ItemBase> source);
    void TakeCookState(CookState state);
    void ApplyLook();
    void DestroyParticles();

    engine::Ref<engine::SpriteRenderer> itemSr;
    bool destroyAfterCooking = false;     // gone after its first step, and never changes its look
    engine::Ref<ItemDraggable> bakesInto; // optional: replaces the item when it is baked
    std::vector<CookParams> cookParams;
    CookState currentState = CookState::Raw;

    CookParams activeParams; // a state without an entry keeps the previous one
    engine::Ref<engine::Sprite> templateSprite;
    engine::Color templateColor;
    engine::RoutineId cookRoutine = 0;
    engine::Ref<engine::ParticleSystem> activeParticles;
    SoundSystem::LoopingSound sizzle;
};

/// Jumps out of cookers, like a pet.
class ActionCantBeCooked final : public FlagAction {};

} // namespace VidorudIvode
