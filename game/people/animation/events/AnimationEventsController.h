#pragma once

#include "engine/core/Delegate.h"
#include "engine/scene/Component.h"
#include "game/core/names/TrackName.h"
#include "game/people/animation/events/EventActionBase.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <typeindex>
#include <vector>

namespace engine {
class SkeletonParts;
class SortingGroup;
} // namespace engine

namespace VidorudIvode {

class SkeletonLayerMapper;

/// The glue between an avatar's clips and the game: runs an animation's actions when its clips start and
/// end, dispatches the clips' named events, and keeps the body parts in their draw order.
class AnimationEventsController final : public engine::Component {
public:
    using Listener = engine::Delegate<AnimationData&>;

    // Draw orders inside the avatar. Part i rests at i * LAYER_STEP.
    static constexpr int LAYER_STEP = 5;
    static constexpr int RIGHT_HAND_LAYER = 11;
    static constexpr int BETWEEN_ARM_AND_BODY_LAYER = 40;

    SavableAvatar& Avatar() const { return *avatar; }
    AnimationController& Controller() const;
    AvatarItemsController& Hands() const;
    SkeletonLayerMapper* GetSkeletonLayerMapper() const { return skeletonLayerMapper.Get(); }

    /// Follows a clip of the animation: its start actions now, then its events and its end.
    void TryAddAnimationEventHandling(AnimationData& data, engine::TrackEntry& entry, bool callStartEvents,
                                      bool endingAnimation);
    /// The animation has ended without an ending clip.
    void OnEventEnd(AnimationData& data);
    /// Runs once, when the track's animation is interrupted or finishes. False when it is waiting already.
    bool TryAddAnimationInterruptOrFinishOneTimeListener(const Listener& listener, TrackName track);
    /// The item animation finishes its current pass, then plays its ending.
    void DisableLoopForItemAnimation();

    /// One for each part of the skeleton, the rearmost first.
    const std::vector<engine::Ref<engine::SortingGroup>>& SkeletonPartsSortingGroups();
    /// Without `force` only after an animation that changes layers, and not while a pet is held.
    void ResetLayers(const AnimationData* data, bool force);

    /// What the avatar does now was resumed, and makes no sound until it does something new or is picked up.
    void SilenceActiveAnimations();
    void EndSilence() { silentTracks.clear(); }
    bool IsSilent(TrackName track) const { return silentTracks.contains(track) || IsInClosedBar(); }
    /// Avatars in the avatar bar go on with what they do while it is closed. Nobody may hear that.
    bool IsInClosedBar() const;

    /// The item that the animation is about: the recorded, else the selected, else the active one.
    ItemBase* GetItemBase(const AnimationData& data) const;
    ItemDraggable* SpawnedDestroyableItem() const { return spawnedDestroyableItem.Get(); }
    void SetSpawnedDestroyableItem(ItemDraggable* item);

    /// Runs the handler of a clip event (AnimationEvents.h). An unknown name does nothing.
    void OnEventCalled(const std::string& eventName, AnimationData& data);
    void PetHeldPet() const;
    void ShowDestroyParticle() const;

    /// This avatar's one instance of an event action.
    template <class T>
    T& GetAction()
    {
        std::unique_ptr<EventActionBase>& action = eventsActions[typeid(T)];
        if (!action)
            action = std::make_unique<T>(*this);
        return static_cast<T&>(*action);
    }
    template <class T>
    void ExecuteEventAction(AnimationData& data)
    {
        GetAction<T>().Execute(data);
    }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void LateUpdate() override;

private:
    struct EndedClip {
        engine::Ref<AnimationData> data;
        std::string name;
    };

    void OnAnimationStart(AnimationData& data, engine::TrackEntry& entry, bool skipStart);
    void OnStart(AnimationData& data, const engine::TrackEntry& entry);
    bool HasStartAnimation(const AnimationData& data) const;
    engine::Routine TryCallStartEvents(engine::Ref<AnimationData> data);

    void SubscribeToEnd(engine::TrackEntry& entry, AnimationData& data);
    void UnsubscribeFromEnd(engine::TrackEntry& entry);
    bool PassEndToNextClip(engine::TrackEntry& entry, AnimationData& data);
    void OnClipEnded(AnimationData& data, const std::string& clipName);
    void OnUseCutOff(const AnimationData& data);
    void OnAnimationStopped(AnimationData& data);
    void ReturnToRest(const AnimationData& data);
    void OnAnimationInterruptOrFinish(AnimationData& data);

    engine::Ref<engine::Object> destroyParticle; // switched on when an event destroys an item
    engine::Ref<SavableAvatar> avatar;
    engine::Ref<engine::SkeletonParts> skeletonRenderSeparator;
    engine::Ref<SkeletonLayerMapper> skeletonLayerMapper;

    engine::Ref<ItemDraggable> spawnedDestroyableItem;
    std::map<std::type_index, std::unique_ptr<EventActionBase>> eventsActions;
    std::vector<engine::Ref<engine::SortingGroup>> skeletonPartsSortingGroups;
    std::map<TrackName, std::vector<Listener>> onAnimationInterruptionOrFinishActions;
    std::map<TrackName, engine::Ref<AnimationData>> unfinished; // started, and neither interrupted nor finished
    std::set<TrackName> silentTracks;
    std::vector<EndedClip> endedClips; // handled late in the frame, when the track's state has settled
};

} // namespace VidorudIvode
