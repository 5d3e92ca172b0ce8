#pragma once

#include "engine/assets/Asset.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"

namespace VidorudIvode {

/// A side effect at the start, end, pause or interruption of an animation. Shared by all avatars.
class AnimationActionBase : public engine::Asset {
public:
    /// `currentItem` is the item that the animation is about, or null.
    virtual void ExecuteAction(ItemBase* currentItem, SavableAvatar& avatar, AnimationData& data) = 0;
    /// Runs again when the loop clip is set, not only with the start clip.
    bool CanBeExecutedMultipleTimes() const { return canBeExecutedMultipleTimes; }

    void Fields(engine::FieldVisitor& f) override { f("CanBeExecutedMultipleTimes", canBeExecutedMultipleTimes); }

private:
    bool canBeExecutedMultipleTimes = false;
};

} // namespace VidorudIvode
