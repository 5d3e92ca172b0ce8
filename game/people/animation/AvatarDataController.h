#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/people/animation/data/AnimationData.h"

#include <optional>

namespace VidorudIvode {

/// One saved animation.
struct AnimationInfo {
    int animationID = 0;
    TrackName trackName = TrackName::None;
    bool useCustomID = false; // true: `animationID` holds an AnimationName, not the asset's id

    static AnimationInfo Of(const AnimationData& data);
    /// Null when the catalogue no longer has it.
    AnimationData* GetAnimationData(const AnimationsData& catalogue) const;

    bool operator==(const AnimationInfo&) const = default;
    void Fields(engine::FieldVisitor& f);
};

/// What an avatar was playing when it was saved.
struct AvatarData {
    std::vector<AnimationName> animations; // these two are the earlier form: still read, written empty
    std::vector<TrackName> tracks;
    std::vector<AnimationInfo> animationsInfo;

    void Fields(engine::FieldVisitor& f);
};

/// Saves an avatar's active animations, and replays them once its items are back in its hands: first the poses, then
/// what it does with the items. Meanwhile the avatar lets go of nothing.
class AvatarDataController final : public engine::Component, public SavableComponent<AvatarData> {
public:
    static constexpr const char* COMPONENT_KEY = "avatar_data_controller";

    /// The avatar's own, or null.
    static AvatarDataController* Of(const SavableAvatar& avatar);
    static std::string GetEmptyData();
    /// A record of those animations. Lists that differ in length are an error, and give the empty record.
    static std::string GetCustomData(const std::vector<AnimationName>& animations,
                                     const std::vector<TrackName>& tracks);

    AvatarData State() const override;
    void Restore(const AvatarData& record) override;
    AvatarData Defaults() const override { return {}; } // older records have other fields
    ComponentState IsModified() const override;
    /// Until its animations are back, nothing that is put into the hands may start one.
    bool IsRestoring() const { return isRestoring; }
    /// For the avatar bar, whose objects show one avatar after another: call it before the record is loaded.
    void ExpectRecord();
    /// And this once the hands are full: the avatar goes on with what it did with the items.
    void ResumeInBar();
    /// Notes in the record of an avatar in the bar what it does with the items. The rest is of the place where it was
    /// left. False if nothing has changed.
    bool UpdateUses(SavableItemData& record) const;
    /// The avatar was doing this when it was saved. False for what lifting it into the avatar bar had ended.
    bool WasSavedDoing(const AnimationData& data) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnStateChanged(AvatarState state);
    bool ComesBack(const AnimationData& paused) const;
    std::vector<AnimationInfo> CurrentAnimations() const;
    void WaitForItems();
    void OnItemsLoaded();
    void PlayLoadedAnimations();
    void Resume(bool hasRecord);
    void Replay(const AvatarData& record);
    void Replay(AnimationData& data);
    void RestorePosture();
    void StartUsingHeldItems();
    bool IsInBar() const;
    bool IsNewcomer() const;
    bool HasBodyPose() const;

    engine::Ref<AnimationController> animationController;
    engine::Ref<SavableAvatar> savableAvatar;

    std::optional<AvatarData> loadedData;
    bool isReplayPending = false; // there is a record that was not replayed yet
    bool isRestoring = true;
    bool hasStarted = false;
    bool wasInBar = false; // when the record was loaded
    AnimationData::List endedByBar;
};

} // namespace VidorudIvode
