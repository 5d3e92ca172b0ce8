#include "engine/core/PerRun.h"

#include <cassert>
#include <vector>

namespace engine {

namespace {

struct Drop {
    void (*drop)(void*);
    void* what;
};
std::vector<Drop> drops; // empty between runs
unsigned current = 0;
unsigned latest = 0;

} // namespace

Run::Run()
{
    assert(current == 0 && "only one Run may exist at a time");
    current = ++latest;
}

Run::~Run()
{
    while (!drops.empty()) { // a cleanup may register another
        const Drop next = drops.back();
        drops.pop_back();
        next.drop(next.what);
    }
    current = 0;
}

unsigned Run::Current() { return current; }

void Run::AtEnd(void (*drop)(void*), void* what)
{
    assert(current != 0 && "PerRun state was used outside a Run");
    drops.push_back({drop, what});
}

} // namespace engine
