/*
 * Keeps a stack of cleanups that per-run state registers on first use, and empties it when the run
 * ends. State created later is destroyed first, so it may still use what was there before it.
 */
#include "engine/core/PerRun.h"

#include <cassert>
#include <vector>

namespace engine {

namespace {

struct Drop {
    void (*drop)(void*);
    void* what;
};
std::vector<Drop> drops;                 // empty between runs
[[maybe_unused]] bool isRunning = false; // for assertions

} // namespace

Run::Run()
{
    assert(!isRunning && "only one Run may exist at a time");
    isRunning = true;
}

Run::~Run()
{
    while (!drops.empty()) { // a cleanup may register another
        // Copied and popped before the call, since a cleanup that registers another may reallocate
        // the vector.
        const Drop next = drops.back();
        drops.pop_back();
        next.drop(next.what);
    }
    isRunning = false;
}

void Run::AtEnd(void (*drop)(void*), void* what)
{
    assert(isRunning && "PerRun state was used outside a Run");
    drops.push_back({drop, what});
}

} // namespace engine
