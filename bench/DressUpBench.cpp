/*
 * Measures two kinds of work in the avatar screens: scrolling a long clothing grid, and turning
 * pages in the avatar bar. Both start a game for a new player, step it until the screen is ready,
 * time frames and quit the game at the end. The grid run replaces the grid's content and leaves
 * the timed loop to the shared scrolling helper. The bar run visits its pages before counting
 * avatars, so its counter shows only those made during the timed turns.
 */
#include "app/Game.h"
#include "bench/FrameTime.h"
#include "bench/GridScrolling.h"
#include "engine/scene/Object.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/SceneNames.h"
#include "game/people/AvatarRoster.h"
#include "game/people/SavableAvatar.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/PagesController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/scenes/ScenesManagement.h"
#include "game/widgets/grid/InfiniteCell.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace VidorudIvode;

namespace {

/// One frame of scrolling to and fro through a grid of that many items.
void ScrollDressUpGrid(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("AvatarCustomization"));
    for (int frame = 0; frame < 60; ++frame)
        game.Step(kFrame);
    const CustomizationController& screen = *CustomizationController::Instance();
    VerticalGridInfiniteScrollView& grid = screen.GetInfiniteScrollView();
    const auto& tops = AvatarStylingDataManager::CategoriesData()->GetCategory(Category::Top)->DressupItems();
    grid.Clear();
    // Index 0 is skipped and the index wraps after 48: i = 0 gives 1, i = 47 gives 48 and i = 48
    // gives 1 again. The category must therefore hold at least 49 items.
    for (int64_t i = 0; i < state.range(0); ++i) // the same 48 over and over, none of them worn
        grid.Add(InfiniteCellData(screen.CellSize(), tops[static_cast<size_t>(1 + i % 48)].Get()));
    grid.SortItems();
    ScrollToAndFro(state, grid, [&] { game.Step(kFrame); });
    game.Quit();
}
BENCHMARK(ScrollDressUpGrid)->Arg(50)->Arg(500)->Unit(benchmark::kMicrosecond);

/// One page change in a bar of twelve of the player's avatars, after a first round through all pages.
void TurnAvatarBarPage(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("AvatarSelection"));
    game.Step(kFrame);
    // Toddlers come at i = 0, 4 and 8, so the bar holds three toddlers and nine adults. They are
    // saved before the scene that shows the bar is loaded.
    for (int i = 0; i < 12; ++i)
        AvatarRoster::SaveNewAvatarData(i % 4 == 0 ? AvatarAgeCategory::Toddler : AvatarAgeCategory::Adult);
    ScenesManagement::Instance()->LoadScene(SceneNames::VerurEvezMain, false); // the bar opens by itself
    for (int frame = 0; frame < 60; ++frame)
        game.Step(kFrame);
    const AvatarSelectionManager& bar = *AvatarSelectionManager::Instance();
    // Avatars that are made on a page's first visit must not count, so this round comes before the
    // count below.
    for (int page = 0; page < PagesController::TotalPagesCount(); ++page)
        bar.Pages().OpenNextPage();

    const size_t objects = bar.GetAllInChildren<SavableAvatar>(true).size();
    for (auto _ : state) {
        bar.Pages().OpenNextPage();
        game.Step(kFrame);
    }
    state.counters["avatars made"] = static_cast<double>(bar.GetAllInChildren<SavableAvatar>(true).size() - objects);
    game.Quit();
}
BENCHMARK(TurnAvatarBarPage)->Iterations(100)->Unit(benchmark::kMillisecond);

} // namespace
