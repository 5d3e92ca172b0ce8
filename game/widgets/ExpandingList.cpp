/*
 * Adds up the heights of a list's active rows to size its scrolling content, and lets a row swap
 * between a collapsed and an expanded look. A toggled row changes its elements first and then asks
 * the list to measure itself again.
 */
#include "game/widgets/ExpandingList.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void ScrollViewContentExpand::Fields(engine::FieldVisitor& f)
{
    f("contentRectTransform", contentRectTransform);
    f("scrollRect", scrollRect);
    f("elementsInOrder", elementsInOrder);
}

void ScrollViewContentExpand::Validate()
{
    if (!contentRectTransform)
        return;
    const auto& rows = contentRectTransform->GetObject().Children();
    // The list is refilled only when the counts differ, so an order arranged by hand survives.
    if (rows.size() != elementsInOrder.size())
        elementsInOrder.assign(rows.begin(), rows.end());
}

void ScrollViewContentExpand::Started()
{
    ExpandContent();
    ResetContentPosition();
}

void ScrollViewContentExpand::ExpandContent()
{
    float height = PADDING_BOTTOM;
    // Null, inactive and rectangle-less rows add nothing. Active rows of 40 and 60 give 2 + 50 +
    // 70 = 122.
    for (const engine::Ref<engine::Object>& row : elementsInOrder)
        if (const auto* rect = row && row->IsActiveItself() ? row->Get<engine::UiRect>() : nullptr)
            height += rect->SizeDelta().y + PADDING;
    contentRectTransform->SetSizeDelta({contentRectTransform->SizeDelta().x, height});
}

void ScrollViewContentExpand::ResetContentPosition()
{
    contentRectTransform->SetPosition({contentRectTransform->Position().x, 0});
}

void UpdateLogRow::Fields(engine::FieldVisitor& f)
{
    f("headerImage", headerImage);
    f("scrollViewContentExpand", scrollViewContentExpand);
    f("logRowElementsExpandedStateMap", logRowElementsExpandedStateMap);
    f("selectedImageColor", selectedImageColor);
    f.Method("ToggleDetails", this, &UpdateLogRow::ToggleDetails);
}

void UpdateLogRow::Started()
{
    // Must come before CloseDetails, which paints the header with this colour.
    defaultImageColor = headerImage->GetColor();
    CloseDetails();
}

void UpdateLogRow::Show(bool open)
{
    for (const auto& [element, isOpenLook] : logRowElementsExpandedStateMap)
        if (element)
            element->SetActive(isOpenLook == open);
    headerImage->SetColor(open ? selectedImageColor : defaultImageColor);
}

void UpdateLogRow::ToggleDetails()
{
    isExpanded = !isExpanded;
    Show(isExpanded);
    // Comes after Show, because measuring skips whatever is inactive at that moment.
    if (scrollViewContentExpand)
        scrollViewContentExpand->ExpandContent();
}

} // namespace VidorudIvode
