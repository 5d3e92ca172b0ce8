#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include <benchmark/benchmark.h>

/// Times one frame of scrolling to and fro through the grid, and counts the cells that this creates.
inline void ScrollToAndFro(benchmark::State& state, VidorudIvode::VerticalGridInfiniteScrollView& grid, auto runFrame)
{
    const engine::UiRect& content = *grid.ScrollRect().Content();
    const size_t cells = content.GetObject().Children().size();
    const float end = content.Size().y - grid.ScrollRect().Window()->Size().y;
    float y = 0, step = 60;
    for (auto _ : state) {
        if (y + step < 0 || y + step > end)
            step = -step;
        grid.SetViewportPosition(y += step);
        runFrame();
    }
    state.counters["cells made"] = static_cast<double>(content.GetObject().Children().size() - cells);
}
