#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/actions/ActionBase.h"

#include <vector>

namespace VidorudIvode {

/// An action that never starts: that an item has it, and what stands in it, says it all.
class FlagAction : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return false; }
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override {}
};

/// Cannot be packed as a gift, and is packed with what stands on it.
class ActionBlockPacking final : public FlagAction {};
/// Hands do not take it.
class ActionBlockPlacementToHand final : public FlagAction {};
/// Hangs on walls.
class ActionGetPlacedOnWall final : public FlagAction {};
/// Repairs what is broken.
class ActionRepairProvider final : public FlagAction {};

/// Some kinds of places do not take it.
class ActionBlockPlacements final : public FlagAction {
public:
    ENGINE_NESTED_ENUM(BlockedPlacements, All, UILuggage, Stack, HandPlacement)

    bool IsPlacementBlocked(BlockedPlacements kind) const;
    bool IgnoreSpecificSpotBlocking() const { return ignoreSpecificSpotBlocking; }

    void Fields(engine::FieldVisitor& f) override;

private:
    bool actAsBlackList = true; // else all that is not listed is blocked
    std::vector<BlockedPlacements> placements;
    bool ignoreSpecificSpotBlocking = false; // spots take it although stacks do not
};

/// Goes into a card reader.
class ActionCreditCardProvider final : public FlagAction {
public:
    engine::SpriteRenderer* CardVisual() const { return cardVisual.Get(); }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::SpriteRenderer> cardVisual;
};

ENGINE_ENUM(ItemDestroyableType, None, Food, Dinnerware, Cutlery, Cup)

/// Is cleared away by those who clear such things.
class ActionDraggableDestroyable final : public FlagAction {
public:
    ItemDestroyableType DestroyableType() const { return destroyableType; }
    void Fields(engine::FieldVisitor& f) override;

private:
    ItemDestroyableType destroyableType = ItemDestroyableType::None;
};

class ActionMoneyProvider final : public FlagAction {
public:
    int MoneyAmount() const { return moneyAmount; }
    void Fields(engine::FieldVisitor& f) override;

private:
    int moneyAmount = 0;
};

/// Has music on it.
class ActionMusicDisc final : public FlagAction {
public:
    SoundSystem::AudioClipName SoundtrackClipName() const { return soundtrackClipName; }
    void Fields(engine::FieldVisitor& f) override;

private:
    SoundSystem::AudioClipName soundtrackClipName = SoundSystem::AudioClipName::None;
};

class ActionPetFoodProvider final : public FlagAction {
public:
    engine::ParticleSystem* FoodParticlesOnEat() const { return foodParticlesOnEat.Get(); }
    SoundSystem::AudioClipName EatingAudioClip() const { return eatingAudioClip; }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::ParticleSystem> foodParticlesOnEat;
    SoundSystem::AudioClipName eatingAudioClip = SoundSystem::AudioClipName::SFX_PetEatsTreat;
};

} // namespace VidorudIvode
