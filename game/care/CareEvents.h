#pragma once

#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

/// Applies the animated item to the avatar as makeup, as a brush, as shaving foam or as a garment: the first that fits.
class EventAddDressUpItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;

private:
    /// The item's action, or else that of the item which the animation has spawned.
    template <class T>
    T* FindAction(const ItemBase& item) const;

    bool TryApplyProvider(const ItemBase& item, const ItemBase& avatar) const;
    bool TryApplyBrush(const ItemBase& item, const ItemBase& avatar) const;
};

/// Takes off the categories that the animated item removes.
class EventRemoveDressUpItem final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Recolours the avatar with the animated item.
class EventApplyColor final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

/// Loads the brush in one hand from the makeup box in the other.
class EventSetBrushColor final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
};

} // namespace VidorudIvode
