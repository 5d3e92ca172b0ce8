/*
 * Shows the current page as a row of dots and reports a clicked dot's page through OnPageClicked.
 * UpdatePageIndicators adds dots when needed and never deletes them, and Show gives a dot the
 * index that its click will send.
 */
#include "game/people/poses/PagesController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiImage.h"

namespace InfluencerMode {

void PageIndicator::Fields(engine::FieldVisitor& f)
{
    f("button", button);
    f("icon", icon);
    f("iconOn", iconOn);
    f("iconOff", iconOff);
}

void PageIndicator::Created()
{
    button->OnClick.Add(this, [this] { GetInParents<PagesController>()->OnPageClicked(pageIndex); });
}

void PageIndicator::Show(int index, bool isCurrent)
{
    pageIndex = index;
    icon->SetSprite((isCurrent ? iconOn : iconOff).Get());
}

void PagesController::Fields(engine::FieldVisitor& f) { f("pageIndicator", pageIndicator); }

void PagesController::UpdatePageIndicators(int currentPage, int pageCount)
{
    hasMultiplePages = pageCount != 1;
    TryActivate();
    // The dot from the scene becomes page 0, so copying starts with the second page.
    if (pageIndicators.empty())
        pageIndicators.push_back(pageIndicator);
    while (std::ssize(pageIndicators) < pageCount)
        pageIndicators.emplace_back(engine::Copy(*pageIndicator, &GetObject()));
    for (int index = 0; const engine::Ref<PageIndicator>& dot : pageIndicators) {
        // Spare dots are kept but switched off: with five dots and three pages, indexes 3 and 4 go
        // dark.
        dot->GetObject().SetActive(index < pageCount);
        dot->Show(index, index == currentPage);
        ++index;
    }
}

} // namespace InfluencerMode
