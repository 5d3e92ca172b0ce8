#pragma once

#include "engine/core/Color.h"
#include "engine/reflection/Dictionary.h"
#include "engine/scene/Component.h"
#include "game/core/names/AnimationName.h"
#include "game/people/animation/data/AnimationActionBase.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

ENGINE_ENUM(AvatarParticles, GlamRobotHairstyle, GlamRobotBeard, GlamRobotHairstyleHair, GlamRobotBeardHair,
            ShampooBlue, ShampooGreen, ShampooPink, ShampooOrange, ShampooBasic, BrushingTeeth, Crying, SkincareBubbles,
            SkincareShine, SkincarePerfume)

/// An avatar's particle effects, by the animation or the treatment that shows them. An unknown key does nothing.
class AvatarParticlesController final : public engine::Component {
public:
    void PlayParticle(AnimationName name);
    void StopParticle(AnimationName name);
    void PlayParticle(AvatarParticles kind);
    void PlayParticle(AvatarParticles kind, engine::Color color);
    void StopParticle(AvatarParticles kind);

    // The particles of a worn item; they are copied once, and switched from then on.
    void TryAttachParticles(const ItemBaseSO& item);
    void TryDisableAttachedParticles(const ItemBaseSO& item);

    void Fields(engine::FieldVisitor& f) override;

private:
    using Systems = std::vector<engine::Ref<engine::ParticleSystem>>;

    engine::Object* FindAttached(const std::string& name) const;

    engine::Dictionary<AnimationName, Systems> animationParticles;
    engine::Dictionary<AvatarParticles, Systems> avatarParticles;
    std::vector<engine::Ref<engine::Object>> attachedParticles;
};

/// Plays the avatar's particles for the animation's name.
class AnimationActionPlayAvatarParticles final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* currentItem, SavableAvatar& avatar, AnimationData& data) override;
};

} // namespace VidorudIvode
