#pragma once

#include "engine/scene/Component.h"
#include "game/people/animation/data/AnimationSideData.h"
#include "game/people/animation/events/EventActionBase.h"

namespace VidorudIvode {

/// Moves parts of the body and held items to other draw orders, until the layers are reset.
class EventHandleLayerChange final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;

    /// In front of every part of the body.
    static int GetFrontLayerOrder(AnimationEventsController& controller);
    /// Applies one of the animation's part lists.
    void HandleLayerChangeEvent(AnimationData& data, size_t listIndex);
    void StopFollowingParent();

private:
    void Apply(const AnimationData& data, const SkeletonPartDataList& list) const;
    int GetSortingOrder(const AnimationData& data, const SkeletonPartData& entry, int position) const;
    void SetSortingOrder(const AnimationData& data, const SkeletonPartData& entry, int order) const;
    ItemBase* ParentItem() const;
    bool IsParentContained() const; // then the group of the outer item, such as the van, sorts the parent
    int ParentOrder() const;
    engine::Routine FollowParentOrder(engine::Ref<AnimationData> data, size_t listIndex);

    engine::RoutineId followRoutine = 0; // runs on the events controller
};

/// Draws the held ball behind the scenery until the layers are reset, or the animation ends.
class EventDunk final : public EventActionBase {
public:
    using EventActionBase::EventActionBase;
    void Execute(AnimationData& data) override;
    void RestoreOrder(AnimationData& data);

private:
    engine::Ref<ItemBase> ball;
    int previousOrder = 0;
};

} // namespace VidorudIvode
