#include <benchmark/benchmark.h>

#include <cstdlib>

// These benchmarks measure the game's share of drawing: Mesa takes every call, but rasterises nothing.
int main(int argc, char** argv)
{
    setenv("GALLIUM_NOOP", "1", 0);
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv))
        return 1;
    benchmark::RunSpecifiedBenchmarks();
}
