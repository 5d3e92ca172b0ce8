#pragma once

#include "engine/core/Color.h"
#include "engine/reflection/Dictionary.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiRect.h"

#include <vector>

namespace VidorudIvode {

/// A list that scrolls as far as its visible rows reach.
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

/// A row of such a list that opens to show more.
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
        logRowElementsExpandedStateMap; // whether it belongs to the open row
    engine::Color selectedImageColor;
    engine::Color defaultImageColor;
    bool isExpanded = false;
};

} // namespace VidorudIvode
