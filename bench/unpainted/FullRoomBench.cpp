/*
 * Measures a crowded room in three situations: steady frames while a thing is carried, the
 * entering of the room, and the letting go of coins along it. Scripted touches and scene changes
 * drive a RealRoom, which reports its longest frame. Where the result of TakeLongestFrame is
 * dropped, the call discards the frames of the setup, so that the next reading covers only what
 * follows.
 */
#include "bench/RealRoom.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "game/core/names/SceneNames.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/floor/AreaBoundsManager.h"

#include <benchmark/benchmark.h>

#include <cmath>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr SceneNames kFullest = SceneNames::ZudUveRavazoMain;

/// Brings the room to 12 people, all in view, and 200 things.
void Crowd(RealRoom& room)
{
    const Rect view = Camera::Main()->View();
    const auto people = [] { return static_cast<int>(RealRoom::All<AttachmentsHandler>().size()); };
    // Adds only the people who are missing: with 3 present, 9 join them, at least 2 units from the
    // edges of the view.
    room.AddPeople(12 - people(), view.min.x + 2, view.max.x - 2);
    // The target of 212 is 200 things plus the 12 people, so the people have to be added first.
    room.AddThings(212 - static_cast<int>(RealRoom::All<ItemDraggable>().size()), view.min.x, view.max.x);
}

/// One frame, updated and drawn, while a finger carries a thing past the people.
void FullRoomFrame(benchmark::State& state)
{
    RealRoom room(kFullest, RealRoom::Drawing::On);
    Crowd(room);
    const auto pixel = [](Vec2 world) { return Camera::Main()->WorldToScreen(world); };
    const Vec2 middle{Camera::Main()->View().Center().x, -5};
    const ItemDraggable& carried =
        *Copy(Assets::Find<Template>("I_3401_0_Towel")->Root(), Vec2{middle.x, -10.6f}).Get<ItemDraggable>();
    room.Frames(5);
    // The position is read after the five frames, so the finger lands on the thing even if it has
    // moved since it was placed.
    Touches::Down(0, pixel(carried.GetTransform().Position().XY() + Vec2{0, 0.3f}));
    room.Frames(30);
    room.TakeLongestFrame();
    float way = 0;
    for (auto _ : state) {
        // A full swing of the sine takes about 209 frames (2π / 0.03), so 3000 iterations carry
        // the thing back and forth some 14 times, up to 10 units to each side.
        way += 0.03f;
        Touches::Move(0, pixel(middle + Vec2{10 * std::sin(way), 0}));
        room.Frames(1);
    }
    // Without a drag, the timings would describe a different scene, so the run is marked as
    // failed.
    if (std::ranges::none_of(RealRoom::All<ItemDraggable>(), &ItemDraggable::IsDragging))
        state.SkipWithError("No item is being dragged");
    state.counters["longest ms"] = room.TakeLongestFrame();
    state.counters["draw calls"] = static_cast<double>(room.DrawCalls());
}
BENCHMARK(FullRoomFrame)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/// The longest frame while that room is entered: as shipped on the first visit, crowded on a later one.
void FullRoomEntered(benchmark::State& state)
{
    for (auto _ : state) {
        RealRoom room(SceneNames::ZudUveRavazoFreezer, RealRoom::Drawing::On);
        room.TakeLongestFrame();
        room.Enter(kFullest);
        state.counters["first ms"] = room.TakeLongestFrame();
        // Comes after the first reading, which is meant to show the room without the crowd.
        Crowd(room);
        room.Enter(SceneNames::ZudUveRavazoFreezer);
        room.TakeLongestFrame();
        room.Enter(kFullest);
        state.counters["later ms"] = room.TakeLongestFrame();
        state.counters["things"] = static_cast<double>(RealRoom::All<ItemDraggable>().size());
    }
}
BENCHMARK(FullRoomEntered)->Iterations(1)->Unit(benchmark::kMillisecond);

/// The longest frame while a coin is let go at the wall, all along the crowded room: it often lands behind furniture.
void FullRoomLetGo(benchmark::State& state)
{
    RealRoom room(kFullest, RealRoom::Drawing::On);
    Crowd(room);
    // The two components are the left and right ends of the room, not a point.
    const Vec2 sides = AreaBoundsManager::Instance()->AreaBounds();
    const auto pixel = [](Vec2 world) { return Camera::Main()->WorldToScreen(world); };
    std::vector<double> longest;
    for (auto _ : state)
        for (float x = sides.x + 5; x < sides.y - 5; x += 4) {
            // The camera moves first because `pixel` converts with its current view. With ends at
            // -30 and 30, x runs from -25 to 23 and 13 coins are dropped.
            ScrollController::Instance()->SetCameraXPos(x);
            ItemDraggable& coin =
                *Copy(Assets::Find<Template>("I_319_0_Coin")->Root(), Vec2{x, -10.6f}).Get<ItemDraggable>();
            room.Frames(5);
            Touches::Down(0, pixel({x, -10.2f}));
            room.Frames(30);
            if (!coin.IsDragging())
                state.SkipWithError("The coin is not being dragged");
            Touches::Move(0, pixel({x, 5}));
            room.Frames(30);
            room.TakeLongestFrame();
            Touches::Up(0, pixel({x, 5}));
            room.Frames(60);
            longest.push_back(room.TakeLongestFrame());
            // Keeps the coins from piling up, so each position is measured with the same number of
            // things.
            coin.DestroyItem(false, false);
        }
    // Read before nth_element reorders the list. The ends must be more than 10 units apart, or
    // there is no first coin.
    state.counters["first ms"] = longest.front();
    state.counters["longest ms"] = std::ranges::max(longest);
    // Only the middle element has to be in its place for the median: with 13 values that is index
    // 6, the seventh smallest.
    std::ranges::nth_element(longest, longest.begin() + static_cast<ptrdiff_t>(longest.size() / 2));
    state.counters["median ms"] = longest[longest.size() / 2];
}
BENCHMARK(FullRoomLetGo)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
