#pragma once

#include "engine/core/Color.h"
#include "engine/reflection/Dictionary.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"

#include <vector>

namespace VidorudIvode {

/// Sizes a scroll view's content to fit its active rows.
class ScrollViewContentExpand final : public engine::Component {
public:
    static constexpr float PADDING_BOTTOM = 2;
    static constexpr float PADDING = 10; // below each row

    void ExpandContent();
    void UpdateContentHeight() { ExpandContent(); }
    void ResetContentPosition(); // to the top
    void EnableScrollRect() { scrollRect->SetDirections(false, true); }
    void DisableScrollRect() { scrollRect->SetDirections(false, false); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    engine::Ref<engine::UiRect> contentRectTransform;
    engine::Ref<engine::ScrollView> scrollRect;
    std::vector<engine::Ref<engine::Object>> elementsInOrder;
};

/// An expandable row of a ScrollViewContentExpand.
class UpdateLogRow final : public engine::Component {
public:
    void OpenDetails() { Show(true); }
    void CloseDetails() { Show(false); }
    void ToggleDetails();

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void Show(bool open);

    engine::Ref<engine::UiImage> headerImage;
    engine::Ref<ScrollViewContentExpand> scrollViewContentExpand;
    engine::Dictionary<engine::Ref<engine::Object>, bool>
        logRowElementsExpandedStateMap; // true: shown when expanded; false: when collapsed
    engine::Color selectedImageColor;
    engine::Color defaultImageColor;
    bool isExpanded = false;
};

} // namespace VidorudIvode
