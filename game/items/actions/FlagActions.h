#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/actions/ActionBase.h"

#include <vector>

namespace VidorudIvode {

/// A marker action that never starts. Other code only checks for it and reads its fields.
class FlagAction : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return false; }
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override {}
};

/// The gift packing robot rejects the item, together with whatever is stacked on it.
class ActionBlockPacking final : public FlagAction {};
/// Avatars cannot hold the item.
class ActionBlockPlacementToHand final : public FlagAction {};
/// The item can hang on walls.
class ActionGetPlacedOnWall final : public FlagAction {};
/// The item repairs broken things.
class ActionRepairProvider final : public FlagAction {};

/// Blocks the item from some kinds of placements.
class ActionBlockPlacements final : public FlagAction {
public:
    ENGINE_NESTED_ENUM(BlockedPlacements, All, UILuggage, Stack, HandPlacement)

    bool IsPlacementBlocked(BlockedPlacements kind) const;
    bool IgnoreSpecificSpotBlocking() const { return ignoreSpecificSpotBlocking; }

    void Fields(engine::FieldVisitor& f) override;

private:
    bool actAsBlackList = true; // false: `placements` is a whitelist
    std::vector<BlockedPlacements> placements;
    bool ignoreSpecificSpotBlocking = false; // specific spots accept it even if stacks do not
};

/// A card for card readers.
class ActionCreditCardProvider final : public FlagAction {
public:
    engine::SpriteRenderer* CardVisual() const { return cardVisual.Get(); }
    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::SpriteRenderer> cardVisual;
};

ENGINE_ENUM(ItemDestroyableType, None, Food, Dinnerware, Cutlery, Cup)

/// Lets item destroyers of the matching type remove the item.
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

/// A music disc and its soundtrack.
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
