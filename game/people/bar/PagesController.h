#pragma once

#include "engine/core/Event.h"
#include "engine/core/Rect.h"
#include "engine/scene/Component.h"
#include "game/people/bar/Forward.h"

namespace VidorudIvode {

/// Which page the row shows. The pages of the player's avatars come first, then those of the townsfolk, in one ring.
class PagesController final : public engine::Component {
public:
    /// At least 1.
    static int AvatarsPerPage();

    void Init(AvatarsDataController& data);
    /// Places the arrows beside the row, whose width decides how many avatars make a page.
    void InitButtonsPositions(const engine::Rect& row);

    int CurrentPage() const { return currentPage; } // among all pages; -1 until the bar first opens
    static int CreatedAvatarsPagesCount();
    static int TotalPagesCount();

    /// By its index among the pages of its kind.
    void OpenPageByIndex(int pageIndex, bool playerCreated);
    void OpenPageByIndex(int realIndex);
    void OpenNextPage();
    void OpenPreviousPage();
    void OpenPreviousPageOrFirst() { OpenPageByIndex(currentPage - 1); }
    /// Loads the open page again, if there is one: somebody was listed without coming through the row.
    void ReloadPage();

    engine::Event<bool, int, int> OnPageOpened; // player-made or not, index within that kind, index among all

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void OnAvatarsDataUpdated();
    void OnSelectionBarStateChanged(bool open);
    void ShowControls();

    engine::Ref<SpriteButton> btnNext;
    engine::Ref<SpriteButton> btnPrevious;
    engine::Ref<PagesIndicatorController> pagesIndicatorController;

    int currentPage = -1;
    int categoryPageIndex = 0;
    bool playerCreatedAvatars = true;
    int currentPageFirstAvatarIndex = -1; // -1: the page is to be loaded again when it is asked for
};

} // namespace VidorudIvode
