#pragma once

#include "game/core/names/AvatarEnums.h"
#include "game/people/animation/Forward.h"
#include "game/people/body/AvatarStateController.h"
#include "game/saving/SavableItem.h"

#include <vector>

namespace engine {
class Collider;
class Skeleton;
} // namespace engine

namespace VidorudIvode {

class AvatarHeightSavableComponent;

/// An avatar. Its location is saved separately from the scenes, in AvatarsSceneData.
class SavableAvatar : public SavableItem {
public:
    AvatarAgeCategory GetAvatarAgeCategory() const { return avatarAgeCategory; }
    AttachmentsHandler* GetAttachmentsHandler() const { return attachmentsHandler.Get(); }
    AnimationController* GetAnimationController() const { return animationController.Get(); }
    AvatarItemsController* ItemController() const { return itemController.Get(); }
    AvatarParticlesController* ParticlesController() const { return particlesController.Get(); }
    CharacterDragAnimationsController* GetCharacterDragAnimationsController() const
    {
        return characterDragAnimationsController.Get();
    }
    CharacterWalkController* GetCharacterWalkController() const { return characterWalkController.Get(); }
    const std::vector<engine::Ref<engine::Collider>>& Colliders() const { return colliders; }
    /// The height: 0 (tallest) to 1 for an adult, 1.5 for a toddler, 2 for a baby.
    float AlphaValue() const;
    AvatarStateController& StateController() { return avatarStateController; }
    std::string_view GetAvatarPrefabName() const
    {
        return PrefabNameExtensions::GetPrefabNameForAgeCategory(avatarAgeCategory);
    }

    /// Off moves the avatar out of view and disables it. After switching it on, the caller must position it.
    void ToggleAvatar(bool on);
    /// The seat offset adjusted for this avatar's height: shorter avatars sit higher.
    engine::Vec2 GetAvatarOffsetByHeight(engine::Vec2 offset, AvatarAgeCategory allowedAvatarType) const;
    engine::Event<> OnEnabled;
    /// Call after reparenting to keep the item animation from being stopped.
    void ForceUpdateCurrentParent() { currentParent = GetObject().Parent(); }

    void OnLoaded(const SavableItemData& record) override;
    /// Like OnLoaded, for an avatar in the avatar bar.
    void OnLoadedInAvatarSelection(const SavableItemData& record);
    void TrySetLastValidPosition() override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;
    void SwitchedOn() override { OnEnabled(); }
    void TreeChanged() override { SetFrames(true); }
    void Update() override;

private:
    void LoadOutfit(const std::string& avatarID);
    void ResolveAge();
    void OnDragStart() { avatarStateController.SetAvatarState(AvatarState::Drag); }
    void ApplyShippedHeight(const std::string& avatarID);

    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult;
    engine::Ref<AttachmentsHandler> attachmentsHandler;
    engine::Ref<AnimationController> animationController;
    engine::Ref<AvatarParticlesController> particlesController;
    engine::Ref<AvatarItemsController> itemController;
    engine::Ref<AvatarHeightSavableComponent> avatarHeightSavableComponent;
    engine::Ref<CharacterDragAnimationsController> characterDragAnimationsController;
    engine::Ref<CharacterWalkController> characterWalkController;
    std::vector<engine::Ref<engine::Collider>> colliders;
    engine::Ref<engine::Skeleton> skeleton;
    std::vector<engine::Ref<engine::Component>> disabableComponents;
    AvatarStateController avatarStateController;
    engine::Ref<engine::Object> currentParent;
};

/// A stand-in avatar with its own animations.
class SavableAvatarPlaceholder final : public SavableAvatar {
public:
    const std::vector<engine::Ref<AnimationData>>& Animations() const { return animations; }
    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<AnimationData>> animations;
};

/// These also accept null and items that are not avatars.
class SavableItemExtensions {
public:
    static AvatarAgeCategory GetAvatarAgeCategory(SavableItem* item);
    static bool IsAdult(SavableItem* item) { return Share(GetAvatarAgeCategory(item), AvatarAgeCategory::Adult); }
    static bool IsToddlerOrBaby(SavableItem* item)
    {
        const AvatarAgeCategory age = GetAvatarAgeCategory(item);
        return Share(age, AvatarAgeCategory::Toddler) || Share(age, AvatarAgeCategory::Baby);
    }
};

} // namespace VidorudIvode
