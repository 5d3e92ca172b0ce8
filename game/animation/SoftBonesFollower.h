#pragma once

#include "engine/skeleton/BoneFollower.h"
#include "game/people/animation/Forward.h"

namespace engine {
class TrackEntry;
}

namespace VidorudIvode {

/// A BoneFollower that can lag smoothly behind its bone.
class SoftBonesFollower final : public engine::BoneFollower {
public:
    SoftBonesFollower() { maintainedAxisOrientation = engine::AxisOrientation::XAxis; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { isInitialized = initializeOnAwake; }
    void LateUpdate() override;

    /// Logs an error and returns false if the skeleton has no such bone.
    bool SetBone(const std::string& name);
    void SetSoftFollow(bool on) { softFollow = on; }
    /// A handler for an avatar's OnAnimationStart: follows softly during animations that ask for it.
    void AnimationController_OnAnimationStart(AnimationData& data, engine::TrackEntry& entry, bool skipStart);

private:
    static constexpr float SOFTNESS = 0.8f; // fraction of the distance covered per second

    void FollowParentScale();

    bool followXYPosition = true;
    bool followZPosition = true;         // the skeleton's
    bool followParentWorldScale = false; // the scale of the bone's parent
    bool initializeOnAwake = true;       // or follow from the second frame on
    bool softFollow = false;
    bool isInitialized = false;
};

} // namespace VidorudIvode
