/*
 * Measures the home: searching for a free place, entering, letting go of a person, reading
 * records, scrolling the catalogue, and painting walls and furniture. Each benchmark builds its
 * own DecoratedHome, which starts the game, opens decoration mode and quits at the end. Most of
 * them then fill the home up to the piece count given as the argument, so that runs with few and
 * many pieces can be compared. Game time passes only through Frames, so anything that needs time
 * to settle is followed by a number of frames.
 */
#include "app/Game.h"
#include "bench/GridScrolling.h"
#include "engine/assets/Assets.h"
#include "engine/render/RoundMask.h"
#include "engine/render/Screen.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/DecorItemSO.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/layers/HomeAreaItemPlacementBase.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/home/paint/ActionPaintReceive.h"
#include "game/items/ItemDraggable.h"
#include "game/items/drag/ScrollController.h"
#include "game/people/SavableAvatar.h"
#include "game/placement/LettingGo.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/scenes/ScenesManagement.h"
#include "game/widgets/grid/InfiniteCell.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <string>
#include <vector>

using namespace engine;
using namespace VidorudIvode;
using namespace VidorudIvode::HomeCustomization;

namespace {

constexpr const char* kHome = "HomeAreaMain";

// The result is dereferenced unchecked, so the name must be one that exists in the catalogue.
DecorItemSO& Entry(const std::string& name) { return *Assets::Find<DecorItemSO>("Shared/Decor/Catalogue/" + name); }

/// A new player's home in decoration mode, with the bathroom in view.
class DecoratedHome {
public:
    // The game member is built before this body runs. The managers are used only after the first
    // 60 frames, and the last 60 give decoration mode a second of game time to open.
    DecoratedHome() : game(NewPlayerOptions(kHome))
    {
        Frames(60);
        ScrollController::Instance()->SetCameraXPos(-28);
        HomeAreaManager::Instance()->EnterCustomizationMode();
        Frames(60);
    }
    ~DecoratedHome() { game.Quit(); }

    // Steps by a fixed 1/60 s however long a frame really takes, so 60 frames are one second of
    // game time.
    void Frames(int count)
    {
        for (int frame = 0; frame < count; ++frame)
            game.Step(1 / 60.0);
    }
    static int PieceCount() { return HomeAreaManager::Instance()->GetStaticItemsCount(); }

    // Goes through spawning and placing as the game does, so the piece can end up somewhere other
    // than `at`. Callers that need the exact spot must read the position from the returned piece.
    ItemHomeArea& Add(const std::string& entry, Vec2 at)
    {
        HomeAreaItemSpawnController::Instance()->SpawnItemAtCameraCenter(Entry(entry), nullptr);
        Frames(2);
        // The newest piece is taken to be the last in the list, so nothing else may be added
        // between the spawn and this line.
        ItemHomeArea& piece = *HomeAreaManager::Instance()->HomeAreaItems().back();
        piece.GetTransform().SetPosition(at);
        piece.PlacementController()->PlaceToAvailablePosition();
        Frames(15);
        return piece;
    }

    /// Adds stools between two x until the home has that many pieces.
    void FillUpTo(int64_t pieces, float left, float right)
    {
        // Zero or less adds nothing, which is why an argument of 0 leaves the home as it starts.
        // With 20 pieces there and 300 wanted, 280 stools are spread evenly: from x 5 to 45, stool
        // 140 is asked for at x = 25. The rows repeat every five stools, from y = -9.5 to -5.5.
        // The division by `missing` is reached only when it is positive.
        const int missing = static_cast<int>(pieces) - PieceCount();
        for (int i = 0; i < missing; ++i)
            Add("LogStool", {left + (right - left) * static_cast<float>(i) / static_cast<float>(missing),
                             -9.5f + static_cast<float>(i % 5)});
    }

    void Leave()
    {
        ScenesManagement::Instance()->LoadScene(SceneNames::VerurEvezMain, false);
        Frames(60);
    }

    /// Returns without a transition, and steps until that many pieces have started. False if they never do.
    bool Enter(int pieces)
    {
        // Gives up after 600 frames, ten seconds of game time. The manager is tested before
        // PieceCount, which dereferences it, because it may not exist yet while the scene changes.
        // The count must match exactly, so callers pass the one they took before leaving.
        ScenesManagement::Instance()->LoadScene(SceneNames::HomeAreaMain, false);
        for (int frame = 0; frame < 600; ++frame) {
            Frames(1);
            if (HomeAreaManager::Instance() && PieceCount() == pieces)
                return true;
        }
        return false;
    }

private:
    town::Game game;
};

std::vector<Object*> AllObjects()
{
    // Walks the tree level by level, with the result serving as its own queue: children are
    // appended and reached later by the same loop. It uses an index because push_back may move the
    // elements and would invalidate iterators.
    std::vector<Object*> all = Scenes::Active().Roots();
    for (size_t i = 0; i < all.size(); ++i)
        for (Object* child : all[i]->Children())
            all.push_back(child);
    return all;
}

// Takes the first object of that name and dereferences it without a check, so a home scene with
// this wall must be active.
ActionPaintReceive& BathWall()
{
    const std::vector<Object*> all = AllObjects();
    return *(*std::ranges::find_if(all, [](const Object* object) {
                return object->Name() == "BathWall";
            }))->Get<ActionPaintReceive>();
}

// Even turns apply the brick wallpaper and odd turns the mint paint, so a caller that counts up
// never applies the surface that is already there.
void Repaint(ActionPaintReceive& wall, int turn)
{
    wall.TryToApplyPaint(*Entry(turn % 2 ? "PaintMint" : "WallBrickFrost").SurfaceProperties, {-31, 4, 0});
}

/// One search for a free place, while the added pieces stand at the other end of the home.
void HomeFreePlaceSearch(benchmark::State& state)
{
    // The sofa stands at about x = -36 and the stools from x = 5 on, so the extra pieces should
    // affect the search only through their number.
    DecoratedHome home;
    const ItemHomeArea& sofa = home.Add("Sofa", {-36, -9});
    home.FillUpTo(state.range(0), 5, 45);
    for (auto _ : state)
        benchmark::DoNotOptimize(sofa.PlacementController()->GetAvailablePlacementPos());
    state.counters["pieces"] = home.PieceCount();
}
BENCHMARK(HomeFreePlaceSearch)->Arg(0)->Arg(300)->Iterations(20000)->Unit(benchmark::kMicrosecond);

/// Entering a home from the café, the café's save included. Compare with HomeRecordsRead.
void HomeEntered(benchmark::State& state)
{
    DecoratedHome home;
    home.FillUpTo(state.range(0), -45, 45);
    // Counted before the first departure, as the number that each return has to reach.
    const int pieces = home.PieceCount();
    for (auto _ : state) {
        // Settling and leaving are not timed; only the return and the wait for all pieces are.
        state.PauseTiming();
        home.Frames(30);
        home.Leave();
        state.ResumeTiming();
        if (!home.Enter(pieces))
            state.SkipWithError("Not all pieces were restored");
    }
    state.counters["pieces"] = pieces;
}
BENCHMARK(HomeEntered)->Arg(0)->Arg(300)->Iterations(5)->Unit(benchmark::kMillisecond);

/// The drop decision for a person who is let go over a sofa, with beds behind it.
void HomePersonLetGo(benchmark::State& state)
{
    DecoratedHome home;
    home.Add("BunkBed", {4, -5.5f});
    // Measured from where the sofa really ended up. If it stayed at {3, -7}, the seat is at {4.9,
    // -5.4}, close to the bunk bed at {4, -5.5}, so the decision has more than one candidate.
    const Vec2 seat = home.Add("Sofa", {3, -7}).GetTransform().Position().XY() + Vec2{1.9f, 1.6f};
    home.FillUpTo(state.range(0), -45, 45);
    HomeAreaManager::Instance()->ConfirmAndExitCustomization();
    ScrollController::Instance()->SetCameraXPos(seat.x);
    ItemDraggable& person = *SavableItemLoader::LoadedAvatars().front()->Get<ItemDraggable>();
    for (auto _ : state) {
        // Each round first puts the person down at y = -10, off the seat, and lets a second pass.
        // Otherwise later rounds would start with someone who already sits.
        state.PauseTiming();
        person.FindPlacementAtTargetPos({seat.x, -10}, {seat.x, -10});
        home.Frames(60);
        state.ResumeTiming();
        // Stays alive until the end of the round, so it covers the placement and the frames after
        // it. Its destructor runs after timing has resumed and is part of the measured time.
        const LettingGo byFinger(person);
        person.FindPlacementAtTargetPos(seat, seat);
        state.PauseTiming();
        home.Frames(60);
        state.ResumeTiming();
    }
    // Checks the state after the last round only. Without it, a drop that misses the sofa would
    // still give a plausible time.
    if (!person.IsInsideContainer())
        state.SkipWithError("Nobody sits");
}
BENCHMARK(HomePersonLetGo)->Arg(0)->Arg(300)->Iterations(100)->Unit(benchmark::kMicrosecond);

/// Only reading and parsing the furniture records of the same home.
void HomeRecordsRead(benchmark::State& state)
{
    DecoratedHome home;
    home.FillUpTo(state.range(0), -45, 45);
    home.Leave();
    // Stays 0 if no read succeeds, so the counter shows whether there was anything to parse.
    size_t records = 0;
    for (auto _ : state)
        if (const auto all = DataManager::LoadAllData<SavableStaticContainerData>(kHome))
            records = all->size();
    state.counters["records"] = static_cast<double>(records);
}
BENCHMARK(HomeRecordsRead)->Arg(300)->Iterations(5)->Unit(benchmark::kMillisecond);

/// One frame of scrolling to and fro through a catalogue page of that many entries.
void HomeCatalogueScrolled(benchmark::State& state)
{
    DecoratedHome home;
    VerticalGridInfiniteScrollView& grid = HomeCustomizationUIController::Instance()->InfiniteScrollView();
    // Taken before the grid is cleared, because its entries fill the grid again. They repeat in
    // order: with 30 entries, number 30 is entry 0 again. An empty page would make the modulo
    // divide by zero.
    const auto page = grid.DataList();
    grid.Clear();
    for (size_t i = 0; i < static_cast<size_t>(state.range(0)); ++i)
        grid.Add(page[i % page.size()]);
    grid.SortItems();
    ScrollToAndFro(state, grid, [&] { home.Frames(1); });
}
BENCHMARK(HomeCatalogueScrolled)->Arg(500)->Iterations(2000)->Unit(benchmark::kMicrosecond);

/// One frame of a spreading wallpaper, drawn and read back. At 60 frames a second each has 16.7 ms.
void HomeWallpaperSpreading(benchmark::State& state)
{
    DecoratedHome home;
    home.FillUpTo(state.range(0), -45, 45);
    ActionPaintReceive& wall = BathWall();
    benchmark::DoNotOptimize(Screen::Read()); // uploads the room's textures
    int turn = 0;
    for (auto _ : state) {
        // A new repaint starts only when no preview is left from the last one, so nearly every
        // timed frame has a wallpaper spreading. Repainting on every frame would measure the start
        // of the effect instead.
        if (!wall.PreviewSurface())
            Repaint(wall, turn++);
        home.Frames(1);
        benchmark::DoNotOptimize(Screen::Read());
    }
}
// Real time is used because waiting for the device to finish a picture takes little processor
// time.
BENCHMARK(HomeWallpaperSpreading)->Arg(200)->Iterations(120)->UseRealTime()->Unit(benchmark::kMillisecond);

/// One repaint of a wall and ten recolours of a sofa. Nothing may be left over.
void HomeRepainted(benchmark::State& state)
{
    DecoratedHome home;
    ActionColorChange& sofa = *home.Add("Sofa", {-36, -9}).GetActionOfType<ActionColorChange>();
    ActionPaintReceive& wall = BathWall();
    int turn = 0;
    const auto repaint = [&] {
        Repaint(wall, turn++);
        for (int i = 0; i < 10; ++i)
            sofa.ChangeColor(*Entry("Sofa").GetColorPalette(i % 3));
        // The 70 frames, about 1.17 s of game time, let the effects run out before the next
        // repaint, so what remains afterwards is a leftover.
        home.Frames(70);
    };
    // Two rounds, one for each wall surface, so that objects made on first use exist before the
    // count.
    repaint();
    repaint();
    const size_t objects = AllObjects().size();
    for (auto _ : state)
        repaint();
    // Both counts become doubles before the subtraction, so a drop shows as a negative number
    // instead of wrapping round.
    state.counters["objects made"] = static_cast<double>(AllObjects().size()) - static_cast<double>(objects);
    state.counters["masks left"] = static_cast<double>(wall.GetAllInChildren<RoundMask>(true).size());
}
BENCHMARK(HomeRepainted)->Iterations(100)->Unit(benchmark::kMillisecond);

} // namespace
