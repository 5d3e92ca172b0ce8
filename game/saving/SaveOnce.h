#pragma once

#include "game/saving/Forward.h"

namespace VidorudIvode {

/// While one exists, no item changes, so each is compared and saved only once, however many containers it is nested in.
class SaveOnce {
public:
    SaveOnce();
    ~SaveOnce();
    SaveOnce(const SaveOnce&) = delete;
    SaveOnce& operator=(const SaveOnce&) = delete;

    /// Always false outside such a scope.
    static bool IsDone(const SavableItem& item);
    static void NoteDone(const SavableItem& item);
};

} // namespace VidorudIvode
