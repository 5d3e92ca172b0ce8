#pragma once

#include "game/core/names/AvatarEnums.h"
#include "game/people/creation/categories/SubacategoryPreviewController.h"
#include "game/people/outfits/Forward.h"

namespace VidorudIvode {

/// A tab of the dress-up screen: a group of categories, shown for the ages that it suits.
class CategorySelection final : public engine::Component {
public:
    const SubacategoryPreviewController::Subcategories& GetSubcategories() const { return subcategories; }

    /// Does nothing when it is selected already.
    void SelectCategory();
    /// Also when it is selected already.
    void SetSelectedCategory();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;
    void Started() override;

private:
    void TakeSelection();
    void ShowSelected(bool selected);
    void ShowForAge(AttachmentsHandler& handler, AvatarAgeCategory age);

    SubacategoryPreviewController::Subcategories subcategories;
    engine::Ref<engine::UiImage> frame;
    engine::Ref<engine::Button> button;
    bool showSubcategories = true;
    engine::Ref<engine::Object> selectedFrame;
    engine::Ref<SubacategoryPreviewController> categoriesController;
    AvatarAgeCategory avatarAgeCategory = AvatarAgeCategory::Adult; // a mask
};

} // namespace VidorudIvode
