/*
 * Turns the pages of a three-page book through animation clips named after page numbers. A click
 * on either half asks for one step, which is dropped at the ends of the book or while a flip
 * plays. Otherwise the page number changes at once, and the end of the flip brings in the looping
 * idle clip.
 */
#include "game/food/machines/BakeryBookController.h"

#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/sound/Sounds.h"

#include <fmt/format.h>

namespace VidorudIvode {

namespace {

constexpr int PAGE_NUMBER_DECREASE = -1;
constexpr int PAGE_NUMBER_INCREASE = 1;

// Pads the page to two digits: page 2 gives "page_02_idle".
std::string IdleClip(int page) { return fmt::format("page_{:02}_idle", page); }

// From 1 to 2 gives "flip_forward_01_to_02", from 2 to 1 "flip_back_02_to_01".
std::string FlipClip(int from, int to)
{
    return fmt::format("flip_{}_{:02}_to_{:02}", to > from ? "forward" : "back", from, to);
}

} // namespace

void BakeryBookController::Fields(engine::FieldVisitor& f)
{
    f("leftSideClickHandler", leftSideClickHandler);
    f("rightSideClickHandler", rightSideClickHandler);
    f("bookAnimController", bookAnimController);
    f.Shown("currentPage", currentPage);
}

void BakeryBookController::Started()
{
    leftSideClickHandler->OnClick.Add(this, [this] { Turn(PAGE_NUMBER_DECREASE); });
    rightSideClickHandler->OnClick.Add(this, [this] { Turn(PAGE_NUMBER_INCREASE); });
    ShowPage();
}

void BakeryBookController::Turn(int step)
{
    if (isFlipping || !HasPage(currentPage + step))
        return;
    isFlipping = true;
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_ObjectPickUpGeneric, *this);
    const std::string clip = FlipClip(currentPage, currentPage + step);
    // Changed after the clip name is built, which needs the old page, and before the flip ends, so
    // State() already reports the new page during a flip.
    currentPage += step;
    bookAnimController->SetAnimation(clip, 0).SetOnComplete(this, [this](engine::TrackEntry&) { ShowPage(); });
}

void BakeryBookController::ShowPage()
{
    bookAnimController->SetAnimation(IdleClip(currentPage), 0, true);
    isFlipping = false;
}

void BakeryBookController::Restore(const PageData& record)
{
    currentPage = HasPage(record.page) ? record.page : MIN_PAGE_NUMBER;
    ShowPage();
}

PageData BakeryBookController::State() const { return {currentPage}; }

} // namespace VidorudIvode
