/*
 * Decides which page of avatars the row shows and turns arrows, dots and changes of the lists into
 * page openings. Requests to open a page end in the two-argument OpenPageByIndex, which raises
 * OnPageOpened so that listeners can fill the row, and then brings arrows and dots up to date. The
 * page size is derived from the row's width and kept in a per-run value, while the page counts are
 * asked from AvatarSelectionManager each time, so they follow the lists.
 */
#include "game/people/bar/PagesController.h"

#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/log/Log.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/bar/PagesIndicatorController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/widgets/buttons/SpriteButton.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

namespace {

constexpr float kArrowMargin = 0.5f;

engine::PerRun<int> maxAvatarsCountPerPage;

} // namespace

// A row narrower than one avatar stores 0 in InitButtonsPositions; the clamp keeps the page
// arithmetic from working with empty pages.
int PagesController::AvatarsPerPage() { return std::max(*maxAvatarsCountPerPage, 1); }

int PagesController::CreatedAvatarsPagesCount()
{
    return AvatarSelectionManager::Instance()->CreatedAvatarsPagesCount();
}

int PagesController::TotalPagesCount()
{
    return CreatedAvatarsPagesCount() + AvatarSelectionManager::Instance()->NPCAvatarsPagesCount();
}

void PagesController::Fields(engine::FieldVisitor& f)
{
    f("btnNext", btnNext);
    f("btnPrevious", btnPrevious);
    f("pagesIndicatorController", pagesIndicatorController);
    f.Shown("currentPage", currentPage);
}

void PagesController::Created()
{
    btnNext->OnClick.Add(this, &PagesController::OpenNextPage);
    btnPrevious->OnClick.Add(this, &PagesController::OpenPreviousPage);
}

void PagesController::Init(AvatarsDataController& data)
{
    data.OnAvatarsDataUpdated.Add(this, &PagesController::OnAvatarsDataUpdated);
    SelectionBarController::OnSelectionBarStateChanged().Add(this, &PagesController::OnSelectionBarStateChanged);
    if (SelectionBarController::IsAvatarSelectionActive()) // opened before the room was loaded
        OnSelectionBarStateChanged(true);
}

void PagesController::InitButtonsPositions(const engine::Rect& row)
{
    const auto place = [&](const SpriteButton& arrow, float x) {
        arrow.GetTransform().SetPosition({x, row.Center().y, arrow.GetTransform().Position().z});
    };
    place(*btnNext, row.max.x + kArrowMargin);
    place(*btnPrevious, row.min.x - kArrowMargin);
    // The cast drops the fraction, so an avatar that would fit only in part is not counted.
    const int fitting = static_cast<int>(row.Width() / AvatarSelectionManager::DEFAULT_AVATAR_WIDTH);
    if (std::exchange(*maxAvatarsCountPerPage, fitting) != fitting && currentPage >= 0) { // the window was resized
        // Page 0 starts at avatar 0 whatever the page size, so without the reset it could be taken
        // for the page already shown and not be loaded in its new size.
        currentPageFirstAvatarIndex = -1;
        OpenPageByIndex(0);
    }
}

void PagesController::OpenPageByIndex(int pageIndex, bool playerCreated)
{
    // A page is recognised by its first avatar together with its kind: page 2 at 4 per page starts
    // at 8, but both kinds have a page that starts at 0.
    const int first = pageIndex * AvatarsPerPage();
    if (first == currentPageFirstAvatarIndex && playerCreated == playerCreatedAvatars)
        return Log::Message("Same page requested, not reopening.");

    playerCreatedAvatars = playerCreated;
    categoryPageIndex = pageIndex;
    OnPageOpened(playerCreated, pageIndex, playerCreated ? pageIndex : CreatedAvatarsPagesCount() + pageIndex);
    // Set after the event: a list change while listeners fill the row resets the index to -1, and
    // this marks the page as loaded again.
    currentPageFirstAvatarIndex = first;
    ShowControls();
}

void PagesController::OpenPageByIndex(int realIndex)
{
    // With 2 pages of the player's, index 3 is page 1 of the townsfolk. OpenPreviousPageOrFirst
    // passes -1 on page 0, which is raised to 0.
    const int page = std::max(realIndex, 0), ownPages = CreatedAvatarsPagesCount();
    OpenPageByIndex(page < ownPages ? page : page - ownPages, page < ownPages);
}

void PagesController::OpenNextPage() { OpenPageByIndex(currentPage + 1 < TotalPagesCount() ? currentPage + 1 : 0); }

// On page 0 the total takes the place of the current page, so with 5 pages the step leads to page
// 4.
void PagesController::OpenPreviousPage() { OpenPageByIndex((currentPage > 0 ? currentPage : TotalPagesCount()) - 1); }

/// The page of an empty bar counts as townsfolk's, and ceases to exist once an avatar of the player's is listed.
void PagesController::ReloadPage()
{
    currentPageFirstAvatarIndex = -1;
    // The last page may have vanished. With no pages at all the minimum is -1, which
    // OpenPageByIndex raises to 0.
    if (currentPage != -1)
        OpenPageByIndex(std::min(currentPage, TotalPagesCount() - 1));
}

void PagesController::OnAvatarsDataUpdated()
{
    // Only marks the page as stale and leaves the row alone; the next request for this page will
    // load it.
    currentPageFirstAvatarIndex = -1;
    if (currentPage != -1)
        ShowControls();
}

/// Later openings show the row as it was left.
void PagesController::OnSelectionBarStateChanged(bool open)
{
    if (!open)
        currentPageFirstAvatarIndex = -1;
    else if (currentPage == -1)
        OpenPageByIndex(0);
}

/// The townsfolk's page numbers follow the count of the player's pages.
void PagesController::ShowControls()
{
    // With 2 pages of the player's, page 1 of the townsfolk has number 3; a third page of the
    // player's makes it 4.
    currentPage = playerCreatedAvatars ? categoryPageIndex : CreatedAvatarsPagesCount() + categoryPageIndex;
    btnNext->GetObject().SetActive(TotalPagesCount() > 1);
    btnPrevious->GetObject().SetActive(TotalPagesCount() > 1);
    pagesIndicatorController->UpdatePageIndicators(currentPage);
}

} // namespace VidorudIvode
