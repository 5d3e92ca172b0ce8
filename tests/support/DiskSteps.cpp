/*
 * Replaces the C library's rename and delete functions for the whole program, so that a test's
 * callback runs after each real call. One lock covers both the call and the callback, which
 * therefore sees the disk with no other such step under way.
 */
#include "tests/support/DiskSteps.h"

#include <dlfcn.h>

#include <mutex>
#include <utility>

namespace {

// Recursive, because the callback may itself rename or delete files on the same thread while the
// lock is held.
std::recursive_mutex mutex;
std::function<void()> listener;
bool isTelling = false;

template <class Function, class... Args>
int RunAndTell(const char* name, Args... args)
{
    const std::lock_guard lock(mutex); // blocks other file steps during the callback
    // RTLD_NEXT finds the library's function behind the override; calling it by name would
    // recurse.
    const int result = reinterpret_cast<Function>(dlsym(RTLD_NEXT, name))(args...);
    // Steps made by the callback still happen, but do not call it again. The outer call resets the
    // flag.
    if (listener && !std::exchange(isTelling, true)) {
        listener();
        isTelling = false;
    }
    return result;
}

} // namespace

// These override the C library's functions in the whole test program.
extern "C" int rename(const char* from, const char* to) noexcept
{
    return RunAndTell<int (*)(const char*, const char*)>("rename", from, to);
}
extern "C" int unlink(const char* path) noexcept { return RunAndTell<int (*)(const char*)>("unlink", path); }
extern "C" int remove(const char* path) noexcept { return RunAndTell<int (*)(const char*)>("remove", path); }
extern "C" int unlinkat(int folder, const char* path, int flags) noexcept
{
    return RunAndTell<int (*)(int, const char*, int)>("unlinkat", folder, path, flags);
}

DiskSteps::DiskSteps(std::function<void()> afterEach)
{
    const std::lock_guard lock(mutex);
    listener = std::move(afterEach);
}

DiskSteps::~DiskSteps()
{
    // Waits for a callback running on another thread, so that whatever it captured can be
    // destroyed afterwards.
    const std::lock_guard lock(mutex);
    listener = nullptr;
}
