#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/poses/AnimatedButtonAppearance.h"
#include "game/people/poses/Forward.h"

#include <vector>

namespace InfluencerMode {

/// Small marks on a category's button, shown while an animation of their type plays.
class SelectedCategoryIndicator final : public engine::Component {
public:
    void ToggleIndicators(const VidorudIvode::AnimationController& controller) const;
    void Fields(engine::FieldVisitor& f) override;

private:
    struct CategoryIndicator {
        engine::Ref<engine::Object> selectedIndicator;
        CategoryType categoryType = CategoryType::Emote;

        void Fields(engine::FieldVisitor& f);
    };
    std::vector<CategoryIndicator> indicators;
};

/// One button of the category bar; hidden while it has nothing to offer. By itself it serves emotes and poses.
class CategoryButtonBase : public AnimatedButtonAppearance {
public:
    using Animations = std::vector<engine::Ref<VidorudIvode::AnimationData>>;

    void TryInitCategory(VidorudIvode::SavableAvatar& avatar, CategoriesController& owner);
    /// False when it has no animations.
    bool TryOpenCategory(bool onHandsSwitch);
    void UpdateCategoryButtonState(bool isSelected);
    void ToggleIndicators() const;

    CategoryType GetCategoryType() const { return categoryType; }
    const Animations& AvailableAnimations() const { return availableAnimations; }

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    virtual void InitCategory();
    virtual void InitIcon() {} // the avatar or the list has changed
    virtual void OnClick();
    virtual void OnOpening() {}
    virtual Animations GetAvailableAnimations();

    VidorudIvode::SavableAvatar& Avatar() const { return *savableAvatar; }
    VidorudIvode::AnimationController& Controller() const;
    bool SuitsAge(const VidorudIvode::AnimationData& animation) const;
    void SetCategorySprite(engine::Sprite* sprite);

private:
    void OpenCategory(bool onHandsSwitch);
    Animations GetPoses() const;

    engine::Ref<engine::UiImage> icon; // the button's face
    engine::Ref<engine::UiImage> categoryIcon;
    engine::Ref<engine::Sprite> spriteSelected;
    engine::Ref<engine::Sprite> spriteNotSelected;
    CategoryType categoryType = CategoryType::Emote;
    engine::Ref<engine::Button> button;

    Animations availableAnimations;
    engine::Ref<VidorudIvode::SavableAvatar> savableAvatar;
    engine::Ref<CategoriesController> bar;
};

} // namespace InfluencerMode
