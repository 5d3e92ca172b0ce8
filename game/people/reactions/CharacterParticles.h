#pragma once

#include "game/items/actions/FlagActions.h"
#include "game/people/body/AvatarParticlesController.h"

namespace VidorudIvode {

/// Names the particles that an item causes on an avatar: foam, shine, tears.
class ActionPlayCharacterParticle final : public FlagAction {
public:
    AvatarParticles particleName = AvatarParticles::ShampooBasic;
    bool useDelay = false;
    float delayDuration = 0;
    bool stayForDuration = false; // they end by themselves, also while the item stays
    float stayDuration = 0;

    void Fields(engine::FieldVisitor& f) override;
};

/// On the avatar: plays those particles while such an item is dragged over it.
class ActionCharacterParticleReceive final : public ActionBase {
public:
    void PlayParticle(AvatarParticles kind) { avatarParticlesController->PlayParticle(kind); }
    void StopParticle(AvatarParticles kind) { avatarParticlesController->StopParticle(kind); }

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase& other) override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    void Play(const ActionPlayCharacterParticle& source);
    void Stop(AvatarParticles kind);

    engine::Ref<AvatarParticlesController> avatarParticlesController;
    int delayTweenId = -1;
    int stopTweenId = -1;
};

} // namespace VidorudIvode
