#pragma once

#include "game/people/animation/Forward.h"
#include "game/people/poses/Forward.h"
#include "game/people/poses/UIPanelBase.h"

#include <span>

namespace InfluencerMode {

ENGINE_ENUM(CategoriesControllerMode, VerticalA = 0, VerticalB = 1, Horizontal = 2)

/// The bar of category buttons.
class CategoriesController final : public UIPanelBase {
public:
    /// Lets every button work out what it can offer to the avatar now.
    void Init(VidorudIvode::SavableAvatar& avatar);
    /// One without animations gives way to another hand's, then to the emotes.
    void OpenCategory(CategoryType type, bool onHandsSwitch);
    void ToggleSelectedCategories(); // refreshes the indicators
    void ResetSelectedCategories();

    AnimationPanel& Pages() const { return *animationsController; }
    int ActiveCategoriesCount() const;
    static bool IsItemCategory(CategoryType type);

    void Fields(engine::FieldVisitor& f) override;

protected:
    void EnablePanel(bool animated) override;
    void HidePanel(bool animated) override;

private:
    bool TryOpenAny(std::span<const CategoryType> types, bool onHandsSwitch);
    void UpdateContentSize();

    std::vector<engine::Ref<CategoryButtonBase>> categories;
    float categoryHeight = 0; // of one button, along the bar
    float offset = 0;
    engine::Ref<engine::UiRect> contentRectTransform;
    engine::Ref<AnimationPanel> animationsController;
    CategoriesControllerMode orientationMode = CategoriesControllerMode::VerticalA;
};

} // namespace InfluencerMode
