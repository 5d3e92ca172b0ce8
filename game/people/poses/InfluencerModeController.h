#pragma once

#include "engine/core/Vec.h"
#include "engine/skeleton/Forward.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/AvatarEnums.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"
#include "game/people/poses/Forward.h"

#include <memory>
#include <vector>

namespace InfluencerMode {

/// The pose and emote panel: binds it to one avatar, opens and closes it, and keeps its categories up to
/// date. See docs/poses.md.
class InfluencerModeController final : public VidorudIvode::MonoSingleton<InfluencerModeController> {
public:
    static constexpr float MAX_DISTANCE_FROM_CHARACTER = 4;

    /// Binds the panel. With `allowEnableSameAvatar` (a tap) it also opens; without (a drag) it stays as it is.
    void OpenAnimationSelection(VidorudIvode::SavableAvatar& avatar, bool allowEnableSameAvatar);
    /// With `disableGameObject` the head icon goes too, and the panel forgets its avatar.
    void ToggleInfluencerMode(bool enable, bool disableGameObject);
    void ForceUpdateAvailableCategories(bool onHandSwitch);

    VidorudIvode::SavableAvatar* GetSavableAvatar() const { return currentAvatar.Get(); }
    bool IsInfluencerModeActive() const { return isInfluencerModeActive; }
    /// The picture of the open category, for animations without an icon.
    engine::Sprite* GetActiveCategorySprite() const;
    void SetCategorySprite(engine::Sprite* sprite);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;
    void SwitchedOff() override;

private:
    bool IsOverPanel(engine::Vec2 pixel) const;
    bool IsOverCharacter(engine::Vec2 pixel) const;
    void HideAtOnce();
    void ShrinkIcon();
    void HideIconLater();
    void UpdateAvailableCategories(bool onHandSwitch = false);
    CategoryType LastOpenedCategory() const;

    void AddListeners(VidorudIvode::SavableAvatar& avatar);
    void OnAnimationStart();
    void OnOutfitChanged(VidorudIvode::Category category);
    void OnHandsSwitch(const VidorudIvode::AnimationData& animation);
    void OnItemPlacedInHand(VidorudIvode::ItemBase& item, VidorudIvode::AnimatedBodyPart hand);
    void OnItemRemovedFromHand(VidorudIvode::ItemBase& item);
    void OnHeldContainerFilled(VidorudIvode::ItemBase&) { UpdateAvailableCategories(); }

    engine::Ref<CategoriesController> categoriesController;
    engine::Ref<AnimationPanel> animationPagesController;
    engine::Ref<InfluencerModeAvatar> influencerModeAvatar;
    engine::Ref<engine::Button> btnToggle;
    std::vector<engine::Ref<engine::UiRect>> influencerModePanelBounds;

    engine::Ref<VidorudIvode::SavableAvatar> currentAvatar;
    std::unique_ptr<engine::Referable> binding; // owns the subscriptions to the avatar, which end with it
    engine::Ref<engine::Sprite> categorySprite;
    bool isInfluencerModeActive = false;
    int hideIconTweenId = -1;
};

} // namespace InfluencerMode
