#pragma once

#include "game/people/animation/data/AnimationActionBase.h"
#include "game/people/animation/data/AnimationSideData.h"

#include <string>
#include <vector>

namespace engine {
class Material;
class Skin;
class Sprite;
} // namespace engine

namespace VidorudIvode {

// Animation actions on how the avatar is drawn.

/// Held items stay where they are instead of following the hands.
class AnimationActionDisableBoneFollowers final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

/// Takes an animation's skin off.
class AnimationActionRemoveSkin final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    std::string skinName;
};

/// Shows other pictures in an animation's skins, on this avatar alone.
class AnimationActionSetAttachments final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    struct AttachmentData {
        std::string name; // of the skin entry; empty: the sprite's
        engine::Ref<engine::Sprite> attachment;
        engine::Ref<engine::Material> sourceMaterial;
        void Fields(engine::FieldVisitor& f);
    };

    void Apply(AttachmentsHandler& outfit) const;
    static void Replace(const std::vector<engine::Skin*>& skins, const AttachmentData& picture);

    std::vector<std::string> skinNames;
    std::vector<AttachmentData> attachments;
    bool applyCustomSkin = false; // also puts on `skinName`
    float delay = 0;
    std::string skinName; // used when `skinNames` is empty
};

/// Brings a single hand's items in front of the whole body.
class AnimationActionSetCustomLayer final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
    void Fields(engine::FieldVisitor& f) override;

private:
    SkeletonPartData skeletonPartData;
};

/// Returns the skeleton's slots to their setup pose.
class AnimationActionSetSlotsToSetupPose final : public AnimationActionBase {
public:
    void ExecuteAction(ItemBase* item, SavableAvatar& avatar, AnimationData& data) override;
};

} // namespace VidorudIvode
