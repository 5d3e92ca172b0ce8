#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

/// On a bottle: the avatar foams from the first contact until a while after the bottle has left.
class ActionShampooProvide final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& avatar) override;
    void StopAction(ItemBase& avatar) override { StartAction(avatar); }

    void Fields(engine::FieldVisitor& f) override;

private:
    float effectDuration = 5;
};

/// On an avatar: the foam.
class ActionShampooReceive final : public FlagAction {
public:
    /// Starts the foam, or prolongs it.
    void StartShampooEffect(float duration);

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::ParticleSystem> particles;
    int stopTweenId = -1;
};

} // namespace VidorudIvode
