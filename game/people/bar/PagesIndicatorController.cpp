/*
 * Draws a centred line of dots, one for each page, and opens a page when its dot is clicked.
 * UpdatePageIndicators lays out the whole line anew from the current page counts, so the caller
 * passes only the selected page. Dots are copied from a template when first needed and then kept,
 * hidden while there are fewer pages.
 */
#include "game/people/bar/PagesIndicatorController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/people/bar/PagesController.h"
#include "game/widgets/buttons/SpriteButton.h"

namespace VidorudIvode {

void PagesIndicatorController::PageButtonData::Fields(engine::FieldVisitor& f)
{
    f("selectedSprite", selectedSprite);
    f("unselectedSprite", unselectedSprite);
}

void PagesIndicatorController::Fields(engine::FieldVisitor& f)
{
    f("pagesController", pagesController);
    f("pagesPanel", pagesPanel);
    f("pageButton", pageButton);
    f("pageButtonData", pageButtonData);
    f("favPageButtonData", favPageButtonData);
}

float PagesIndicatorController::Spacing()
{
    constexpr float PAGE_INDICATOR_SPACING_MULTIPLIER = 0.075f;
    constexpr float PAGE_INDICATOR_SPACING_PADDING = 0.325f;
    // At 4 avatars per page the dots stand 4 * 0.075 + 0.325 = 0.625 apart.
    return static_cast<float>(PagesController::AvatarsPerPage()) * PAGE_INDICATOR_SPACING_MULTIPLIER +
           PAGE_INDICATOR_SPACING_PADDING;
}

void PagesIndicatorController::AddDot()
{
    SpriteButton& dot = engine::Copy(*pageButton, &pagesPanel->GetObject());
    // The index is taken before the dot is appended, so it equals the dot's place in the list and
    // the page's number among all pages.
    dot.OnClick.Add(this,
                    [this, page = static_cast<int>(pageIndicators.size())] { pagesController->OpenPageByIndex(page); });
    pageIndicators.emplace_back(dot);
}

void PagesIndicatorController::UpdatePageIndicators(int realPageIndex)
{
    const int total = PagesController::TotalPagesCount(), perPage = PagesController::AvatarsPerPage();
    while (std::ssize(pageIndicators) < total)
        AddDot();

    const float scale = perPage > 4 ? 1.3f : perPage == 4 ? 1.2f : 1;
    pagesPanel->GetObject().SetActive(total > 1);
    pagesPanel->GetTransform().SetLocalScale({scale, scale, scale});
    // The outermost dots are total - 1 spacings apart, which leaves one spacing of panel at either
    // end.
    pagesPanel->SetSize({Spacing() * static_cast<float>(total + 1), pagesPanel->Size().y});

    for (int page = 0; const engine::Ref<SpriteButton>& dot : pageIndicators) {
        const PageButtonData& look =
            page < PagesController::CreatedAvatarsPagesCount() ? favPageButtonData : pageButtonData;
        dot->GetObject().SetActive(page < total);
        // Centres the line: 3 pages give offsets of -1, 0 and 1 spacings, 2 pages give -0.5 and
        // 0.5. The cast comes before the division to keep the halves.
        dot->GetTransform().SetLocalPosition({Spacing() * static_cast<float>(2 * page - total + 1) / 2, 0, 0});
        dot->GetSpriteRenderer()->SetSprite(
            (page == realPageIndex ? look.selectedSprite : look.unselectedSprite).Get());
        ++page;
    }
}

} // namespace VidorudIvode
