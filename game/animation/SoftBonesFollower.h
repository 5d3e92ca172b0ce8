#pragma once

#include "engine/skeleton/BoneFollower.h"

namespace VidorudIvode {

/// Follows a bone, and glides after it if it is soft.
class SoftBonesFollower final : public engine::BoneFollower {
public:
    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

    /// False, with an error in the log, when the skeleton has no such bone.
    bool SetBone(const std::string& name);
    void SetSoftFollow(bool on) { softFollow = on; }

private:
    static constexpr float SOFTNESS = 0.8f; // the share of its way that it goes in a second

    bool softFollow = false;
};

} // namespace VidorudIvode
