/*
 * Times single frames of one room with a developer tool open, so that the cost of each tool can be
 * read off against the run without one. The tool is chosen and a few frames pass before the timed
 * loop starts.
 */
#include "bench/RealRoom.h"
#include "game/core/names/SceneNames.h"
#include "game/devtools/items/ItemIDOverlayManager.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/performance/PerformancePopUp.h"

#include <benchmark/benchmark.h>

using namespace VidorudIvode;
using Kivorra::DebugConsole;

namespace {

enum class Tool { None, PopUpCollapsed, PopUpExpanded, IdOverlay };

/// A frame of the café at rest. Over the one without a tool, the performance pop-up should add less than 0.2 ms
/// collapsed and 1 ms expanded.
void FrameWithDevTool(benchmark::State& state, Tool tool)
{
    RealRoom room(SceneNames::VerurEvezMain, RealRoom::Drawing::Off);
    // The expanded case needs this step too: the command opens the pop-up, and the next lines
    // expand it.
    if (tool == Tool::PopUpCollapsed || tool == Tool::PopUpExpanded)
        DebugConsole::Instance()->Submit("performance");
    if (tool == Tool::PopUpExpanded)
        DebugConsole::Instance()->GetInChildren<Kivorra::PerformancePopUp>()->ExpandCollapse();
    // Called for each case, with false for the others, so the overlays are set explicitly
    // whichever case ran before.
    ItemIDOverlayManager::ToggleOverlays(tool == Tool::IdOverlay);
    // Ten untimed frames take the cost of opening the tool out of the result.
    room.Frames(10);
    for (auto _ : state)
        room.Frames(1);
}
BENCHMARK_CAPTURE(FrameWithDevTool, None, Tool::None)->Iterations(600)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameWithDevTool, PopUpCollapsed, Tool::PopUpCollapsed)
    ->Iterations(600)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameWithDevTool, PopUpExpanded, Tool::PopUpExpanded)->Iterations(600)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameWithDevTool, IdOverlay, Tool::IdOverlay)->Iterations(600)->Unit(benchmark::kMicrosecond);

} // namespace
